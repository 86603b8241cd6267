namespace Quillmark;

using System.Collections.Concurrent;
using System.Globalization;

/// <summary>A job for the worker: its key, and what it needs.</summary>
public sealed class ThreadEvent
{
    public string Key = "";
    public List<object> evParams = [];
}

/// <summary>What the worker tells: to the job's own callback, then as a message.</summary>
public sealed record NotiData(string evName, object? evParam);

/// <summary>
/// One worker for the scripts' downloads, job after job. News reaches callbacks and views on the main thread.
/// </summary>
public sealed class ThreadManager : Manager
{
    /// <summary>Milliseconds in which nothing comes. Whoever has fallen silent would hold up all that wait behind him.</summary>
    const int Patience = 30_000;

    readonly BlockingCollection<(ThreadEvent Event, Action<NotiData>? Callback)> events = [];
    readonly ConcurrentQueue<Action> news = [];

    public void AddEvent(ThreadEvent ev, Action<NotiData>? callback) => events.Add((ev, callback));

    /// <summary>From any thread; on the main thread in the next frame.</summary>
    [ScriptHidden] public void OnMainThread(Action call) => news.Enqueue(call);

    protected override void OnFirstFrame() => new Thread(Work) { IsBackground = true, Name = "Downloads" }.Start();

    protected override void OnFrame()
    {
        while (news.TryDequeue(out var tell))
            tell();
    }

    protected override void OnDestroyed() => events.CompleteAdding();

    void Work()
    {
        foreach (var (ev, callback) in events.GetConsumingEnumerable())
        {
            if (events.IsAddingCompleted)
                return;
            void Tell(string name, object? value) => news.Enqueue(() =>
            {
                callback?.Invoke(new NotiData(name, value));
                facade.SendMessageCommand(name, value);
            });
            switch (ev.Key)
            {
                case NotiConst.UPDATE_EXTRACT:
                    Log.Warning($"Thread evParams: >>{ev.evParams.Count}");
                    Tell(NotiConst.UPDATE_DOWNLOAD, null);
                    break;
                case NotiConst.UPDATE_DOWNLOAD when ev.evParams is [string address, string file]:
                    Download(address, file, Tell);
                    break;
            }
        }
    }

    static void Download(string address, string file, Action<string, object?> tell)
    {
        var time = System.Diagnostics.Stopwatch.StartNew();
        try
        {
            // Scripts reach no other files.
            if (!Path.GetFullPath(file).StartsWith(Path.GetFullPath(Device.PersistentPath) + Path.DirectorySeparatorChar,
                StringComparison.Ordinal))
                throw new UnauthorizedAccessException($"\"{file}\" is outside of the player's folder");
            using var message = new HttpRequestMessage(HttpMethod.Get, address);
            using var silence = new CancellationTokenSource(Patience);
            using var answer = Http.Transport(message, silence.Token).GetAwaiter().GetResult().EnsureSuccessStatusCode();
            using var source = answer.Content.ReadAsStream();
            using var bytes = new MemoryStream();
            var buffer = new byte[1 << 16];
            for (int count; (count = source.ReadAsync(buffer, silence.Token).AsTask().GetAwaiter().GetResult()) > 0;)
            {
                silence.CancelAfter(Patience);
                bytes.Write(buffer, 0, count);
                tell(NotiConst.UPDATE_PROGRESS,
                    string.Create(CultureInfo.InvariantCulture, $"{bytes.Length / 1024d / time.Elapsed.TotalSeconds:0.00} kb/s"));
            }
            SafeFile.Write(file, bytes.ToArray());
            tell(NotiConst.UPDATE_DOWNLOAD, file);
        }
        catch (Exception e)
        {
            // Whatever it is: on a thread of its own it would end the game.
            Log.Error($"The download of {address} failed: {e.Message}");
            tell(NotiConst.UPDATE_DOWNLOAD, null);
        }
    }
}
