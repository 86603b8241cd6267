namespace Quillmark;

/// <summary>Reminders that the system shows while the game is closed.</summary>
public sealed class NoticeManager : Manager
{
    public static void Init(SceneObject? thing) => ClearFiredNotice();

    /// <summary>Schedules a reminder. Those with ids from 30 to 39 are repeated.</summary>
    public static void PushNotice(int unique, int sec, string msg)
    {
        var delay = sec * 1000L;
        NativeHost.Schedule(new LocalNotification(unique, delay, unique is >= 30 and <= 39 ? delay : 0, AppConst.AppName, msg));
    }

    public static void CancelNotice(int unique) => NativeHost.CancelNotification(unique);

    public static void ClearFiredNotice() => NativeHost.ClearShownNotifications();

    /// <summary>Removes the reminders that were shown; those still to come stay.</summary>
    public static void CancelAllNotice() => ClearFiredNotice();

    protected override void OnFocus(bool focused)
    {
        if (focused)
            ClearFiredNotice();
    }
}

public sealed class CNotice
{
    public int unique;
    public DateTime dt;
    public string msg = "";
    public bool isLoop;
}
