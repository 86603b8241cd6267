namespace Quillmark.Engine;

using System.Diagnostics;

/// <summary>One notice that the system shows later, also when the game is closed.</summary>
public sealed record LocalNotification(int Id, long DelayMilliseconds, long RepeatMilliseconds, string Title, string Text);

/// <summary>
/// Stands in for a phone's host application on a desktop: answers named calls, grants permissions, remembers notifications.
/// Answers arrive between frames on the main thread, as they would from a phone.
/// </summary>
public static class NativeHost
{
    static readonly Dictionary<int, LocalNotification> notifications = [];
    static readonly Queue<string> unheard = [];
    static Action<string>? listeners;

    static NativeHost() => World.OnReset(static () =>
    {
        notifications.Clear();
        unheard.Clear();
        (Called, listeners, Answers, IsPermitted, OpenAddress) = (null, null, DefaultAnswer, static _ => true, OpenInBrowser);
    });

    /// <summary>Raised at every call.</summary>
    public static event Action<string, string[]>? Called;

    /// <summary>A message from the host to the game. Without a listener, as while the game restarts, messages are kept.</summary>
    public static event Action<string>? Message
    {
        add
        {
            listeners += value;
            while (unheard.TryDequeue(out var message))
                Send(message);
        }
        remove => listeners -= value;
    }

    /// <summary>Returns the messages with which the host answers a call.</summary>
    public static Func<string, string[], IEnumerable<string>> Answers { get; set; } = DefaultAnswer;

    public static Func<string, bool> IsPermitted { get; set; } = static _ => true;

    /// <summary>Opens a page in the system's browser.</summary>
    public static Action<string> OpenAddress { get; set; } = OpenInBrowser;

    public static IReadOnlyCollection<LocalNotification> Notifications => notifications.Values;

    public static void Call(string method, params string[] arguments)
    {
        Called?.Invoke(method, arguments);
        foreach (var answer in Answers(method, arguments))
            Send(answer);
    }

    public static void Send(string message) => Pending.Add(Task.CompletedTask, () =>
    {
        if (listeners == null)
            unheard.Enqueue(message);
        else
            listeners(message);
    });

    public static void RequestPermission(string name, Action<string> granted, Action<string> denied) =>
        (IsPermitted(name) ? granted : denied)(name);

    public static void Schedule(LocalNotification notification) => notifications[notification.Id] = notification;

    public static void CancelNotification(int id) => notifications.Remove(id);

    /// <summary>Removes notifications that are already shown, of which a desktop has none; scheduled ones stay.</summary>
    public static void ClearShownNotifications() { }

    static IEnumerable<string> DefaultAnswer(string method, string[] arguments) =>
        method == "CustomCall" && arguments is ["GetNativeInfos", ..]
            ? [string.Join('\u534D', "GetNativeInfosCallback", "", "", "", "", "", "wifi", "")]
            : [];

    static void OpenInBrowser(string address)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var uri) || uri.Scheme is not ("http" or "https"))
        {
            Log.Warning("Only http and https addresses are opened");
            return;
        }
        try
        {
            using var _ = OperatingSystem.IsWindows() || OperatingSystem.IsMacOS()
                ? Process.Start(new ProcessStartInfo(uri.AbsoluteUri) { UseShellExecute = true })
                : Process.Start(new ProcessStartInfo("xdg-open") { ArgumentList = { uri.AbsoluteUri } });
        }
        catch (Exception e) when (e is System.ComponentModel.Win32Exception or InvalidOperationException)
        {
            Log.Warning($"No browser opens {uri.AbsoluteUri}: {e.Message}");
        }
    }
}
