namespace Quillmark;

/// <summary>Reminders on iOS. This build has none, but scripts may ask.</summary>
public sealed class IOSNotification : Component
{
    public static IOSNotification? Instance => null;

    [RunTime] public List<CNotice> cnlist = [];

    public static int cmp(CNotice a, CNotice b) => a.dt.CompareTo(b.dt);

    public void NoticeInit(SceneObject thing) { }
    public void PushNotice(int unique, int sec, string msg, bool isLoop) { }
    public void CancelNotice(int unique) { }
    public void ClearLocalNotifications() { }
    public void CancelLocalNotifications() { }
    public void RecalculateAllBadgeNum() { }

    public System.Collections.IEnumerator CancelAllLocalNotifications()
    {
        yield return Wait.Seconds(0.1f);
    }
}
