namespace Quillmark;

using System.Collections;
using System.Collections.Concurrent;
using System.Globalization;

/// <summary>A job: its key, and its parameters.</summary>
public sealed class ThreadEvent
{
    public string Key = "";
    public List<object> evParams = [];
}

/// <summary>News of a job, for its own callback and then as a message.</summary>
public sealed record NotiData(string evName, object? evParam);

/// <summary>Runs the scripts' downloads, one after the other, and passes calls from other threads to the main one.</summary>
public sealed class ThreadManager : Manager
{
    /// <summary>Seconds without data after which a download fails: it would hold up all that wait behind it.</summary>
    const double Patience = 30;

    readonly ConcurrentQueue<(ThreadEvent Event, Action<NotiData>? Callback)> events = [];
    readonly ConcurrentQueue<Action> news = [];
    Routine? work;
    Task<bool>? saving;

    public void AddEvent(ThreadEvent ev, Action<NotiData>? callback) => events.Enqueue((ev, callback));

    /// <summary>Runs a call on the main thread, in the next frame. May be called from any thread.</summary>
    [ScriptHidden] public void OnMainThread(Action call) => news.Enqueue(call);

    protected override void OnFrame()
    {
        while (news.TryDequeue(out var tell))
            tell();
        if (work is not { IsRunning: true } && events.TryDequeue(out var job))
            work = StartRoutine(Work(job.Event, job.Callback));
    }

    /// <summary>Waits for the file that is being saved, as the store may be emptied next.</summary>
    protected override void OnDestroyed() => saving?.Wait();

    IEnumerator Work(ThreadEvent ev, Action<NotiData>? callback)
    {
        switch (ev.Key)
        {
            case NotiConst.UPDATE_EXTRACT:
                Log.Warning($"Thread evParams: >>{ev.evParams.Count}");
                Tell(NotiConst.UPDATE_DOWNLOAD, null);
                break;
            case NotiConst.UPDATE_DOWNLOAD when ev.evParams is [string address, string file]:
                yield return Download(address, file, Tell);
                break;
        }

        // Listeners run in a later frame: if one fails, the job goes on.
        void Tell(string name, object? value) => OnMainThread(() =>
        {
            callback?.Invoke(new NotiData(name, value));
            facade.SendMessageCommand(name, value);
        });
    }

    IEnumerator Download(string address, string file, Action<string, object?> tell)
    {
        var request = Http.Get(address);
        var (began, heard, received) = (Clock.Waited, Clock.Waited, 0L);
        while (request.Received > received || !request.IsDone && Clock.Waited < heard + Patience)
        {
            yield return null;
            if (request.Received == received)
                continue;
            (heard, received) = (Clock.Waited, request.Received);
            tell(NotiConst.UPDATE_PROGRESS, string.Create(CultureInfo.InvariantCulture, $"{received / 1024d / (heard - began):0.00} kb/s"));
        }
        saving = Task.Run(() => Util.Try($"The download of {address} failed", () => Save(request, file)));
        yield return Wait.Until(() => saving.IsCompleted);
        request.Release();
        tell(NotiConst.UPDATE_DOWNLOAD, saving.Result ? file : null);
    }

    static void Save(HttpRequest request, string file)
    {
        if (!request.IsDone || request.Error != null)
            throw new IOException(request.Error ?? "nothing comes any more");
        // Scripts may write no files outside of the player's folder.
        if (!Path.GetFullPath(file).StartsWith(Path.GetFullPath(Device.PersistentPath) + Path.DirectorySeparatorChar,
            StringComparison.Ordinal))
            throw new UnauthorizedAccessException($"\"{file}\" is outside of the player's folder");
        SafeFile.Write(file, request.Bytes);
    }
}
