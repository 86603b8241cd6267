namespace Quillmark.LocalServer;

using System.Buffers.Binary;
using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using System.Threading.Channels;

/// <summary>
/// The game server: frames over TCP, answered by the rules of content/Server. One thread runs the rules, message by message, and keeps the
/// players' progress in a file before it answers one that changed it, and then in a copy beside it.
/// </summary>
public sealed class GameServer : IDisposable
{
    /// <summary>Milliseconds for a file that can't be read at the start. Later, each message tries once.</summary>
    const int Patience = 2000;

    readonly TcpListener listener = new(IPAddress.Loopback, 0);
    readonly Channel<Action<ScriptHost>> work = Channel.CreateUnbounded<Action<ScriptHost>>();
    readonly ConcurrentDictionary<int, Session> sessions = [];
    readonly string folder, progressFile, copyFile;
    readonly Thread thread;
    readonly Lock saving = new();

    /// <summary>They are put aside when something is saved: until then the next start would find them, too, and tell of them.</summary>
    readonly List<string> damagedFiles = [];

    string saved = "", copied = "";
    bool isLoaded, isOver;
    volatile bool isEnding;
    int lastSession;

    sealed record Session(TcpClient Client, Socket Socket, Channel<byte[]> Outgoing);

    public GameServer(string folder)
    {
        (this.folder, progressFile, copyFile) = (folder, folder + "/progress.json", folder + "/progress.copy.json");
        SafeFile.DeleteLeftovers(folder);
        listener.Start();
        Port = ((IPEndPoint)listener.LocalEndpoint).Port;
        thread = new Thread(RunRules) { IsBackground = true, Name = "Game server" };
        thread.Start();
        _ = Accept();
    }

    public int Port { get; }

    /// <summary>Whoever is still there hears the end and closes; what he had sent by then is saved.</summary>
    public void Dispose()
    {
        isEnding = true;
        listener.Stop();
        foreach (var session in sessions.Values)
            Farewell(session.Socket);
        SpinWait.SpinUntil(() => sessions.IsEmpty, 1000);
        foreach (var session in sessions.Values)
            session.Client.Close();
        work.Writer.Complete();
        if (!thread.Join(3000))
            // Whoever opens the folder next has it for himself; what isn't saved isn't answered either, and comes again.
            lock (saving)
                isOver = true;

        static void Farewell(Socket socket)
        {
            try
            {
                socket.Shutdown(SocketShutdown.Send);
            }
            catch (Exception e) when (e is SocketException or ObjectDisposedException)
            {
                // He was faster.
            }
        }
    }

    async Task Accept()
    {
        while (!isEnding)
            try
            {
                var client = await listener.AcceptTcpClientAsync().ConfigureAwait(false);
                client.NoDelay = true;
                var (id, session) = (Interlocked.Increment(ref lastSession), new Session(client, client.Client, Channel.CreateBounded<byte[]>(1000)));
                sessions[id] = session;
                _ = Write(session);
                _ = Read(id, session);
            }
            catch (Exception e) when (e is SocketException or ObjectDisposedException or InvalidOperationException)
            {
                // One that couldn't be accepted, as when too many files are open, is no reason to let nobody in any more.
                await Task.Delay(100).ConfigureAwait(false);
            }
    }

    async Task Read(int id, Session session)
    {
        try
        {
            var (stream, header, isOwn) = (session.Client.GetStream(), new byte[4], false);
            while (true)
            {
                await stream.ReadExactlyAsync(header).ConfigureAwait(false);
                if (!(isOwn = isOwn || OwnConnections.Take(session.Socket)))
                    throw new IOException("Somebody else speaks");
                var payload = new byte[BinaryPrimitives.ReadUInt16BigEndian(header.AsSpan(2))];
                await stream.ReadExactlyAsync(payload).ConfigureAwait(false);
                var (type, message) = (BinaryPrimitives.ReadUInt16BigEndian(header), ScriptBytes.ToText(payload));
                work.Writer.TryWrite(rules => Receive(rules, id, type, message));
            }
        }
        catch (Exception e) when (e is IOException or ObjectDisposedException or InvalidOperationException)
        {
            session.Client.Close();
            session.Outgoing.Writer.TryComplete();
            work.Writer.TryWrite(rules => rules.Call("Leave", id));
            sessions.TryRemove(id, out _);
        }
    }

    static async Task Write(Session session)
    {
        try
        {
            await foreach (var frame in session.Outgoing.Reader.ReadAllAsync().ConfigureAwait(false))
                await session.Client.GetStream().WriteAsync(frame).ConfigureAwait(false);
        }
        catch (Exception e) when (e is IOException or ObjectDisposedException or InvalidOperationException)
        {
            session.Client.Close();
        }
    }

    void RunRules()
    {
        using var rules = new ScriptHost(static name => File.Exists($"{Device.AssetsPath}/Server/{name}.lua")
            ? File.ReadAllBytes($"{Device.AssetsPath}/Server/{name}.lua") : null);
        Try(() =>
        {
            rules.DoFile("Rules");
            rules.Call("Open", folder);
            Load(rules, Patience);
        });
        foreach (var action in work.Reader.ReadAllAsync().ToBlockingEnumerable())
        {
            Try(() => action(rules));
            if (!work.Reader.TryPeek(out _))
                Try(SaveCopy);
        }
    }

    /// <summary>Whatever one message does wrong is no reason to leave the other players alone.</summary>
    static void Try(Action action)
    {
        try
        {
            action();
        }
        catch (Exception e)
        {
            Log.Error($"The local server: {e.Message}", e);
        }
    }

    /// <summary>As long as a file can't be read nobody is served: the next save would replace it, and with it everybody's progress.</summary>
    void Load(ScriptHost rules, int patience)
    {
        if (isLoaded)
            return;
        try
        {
            TakeAll(rules, patience);
            isLoaded = true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Error($"The players' progress can't be read, nobody is served: {e.Message}", e);
        }
    }

    /// <summary>The copy is only read where the file itself isn't sound.</summary>
    void TakeAll(ScriptHost rules, int patience)
    {
        damagedFiles.Clear();
        var own = Take(rules, progressFile, patience);
        if (own == true)
            return;
        var copied = Take(rules, copyFile, patience);
        // Somebody's progress was damaged, and the copy has it.
        if (own == false && copied == true)
            damagedFiles.Add(progressFile);
        if (own == null && copied != null || copied == true)
            rules.Call("Announce", "progressFromCopy");
        else if (own == null && damagedFiles.Count > 0)
            rules.Call("Announce", "progressLost");
    }

    /// <summary>Whether all players are sound now; null when the file tells of none.</summary>
    bool? Take(ScriptHost rules, string file, int patience)
    {
        try
        {
            // Not yet "saved": the first message writes the file, so that nobody plays before it is known that he can keep what he wins.
            return rules.Invoke<string, bool>("Load", SafeFile.Read(file, File.ReadAllText, patience));
        }
        catch (Exception e) when (e is FileNotFoundException or DirectoryNotFoundException)
        {
            // Before the first save. "File.Exists" would say the same of a folder that can't be opened just now.
            return null;
        }
        catch (ScriptException e)
        {
            Log.Error($"The players' progress in {file} is damaged: {e.Message}", e);
            damagedFiles.Add(file);
            return null;
        }
    }

    /// <summary>No answer before it is on the disk: what a player has seen is never lost.</summary>
    void Receive(ScriptHost rules, int id, int type, string message)
    {
        Load(rules, 0);
        if (!isLoaded)
            Refuse("cantRead");
        else if (rules.Invoke<int, int, string, ScriptTable>("Receive", id, type, message) is var answers && Save(rules))
            Send(answers);
        else
            Refuse("cantSave");

        void Refuse(string reason) => Send(rules.Invoke<int, string, ScriptTable>("Refuse", id, reason));
    }

    bool Save(ScriptHost rules)
    {
        if (rules.Invoke<string>("Save") is not { } text)
            return false;
        if (text == saved)
            return true;
        try
        {
            lock (saving)
            {
                if (isOver)
                    return false;
                foreach (var file in damagedFiles.Where(File.Exists))
                    Log.Warning($"{file} is kept as {SafeFile.PutAside(file, file + ".damaged")}");
                damagedFiles.Clear();
                SafeFile.Write(progressFile, text);
            }
            saved = text;
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Error($"The players' progress can't be saved: {e.Message}", e);
            return false;
        }
    }

    /// <summary>When nobody waits: on a slow disk a player would wait twice as long, and hear that nobody can be reached.</summary>
    void SaveCopy()
    {
        if (copied == saved)
            return;
        copied = saved;
        try
        {
            lock (saving)
                if (!isOver)
                    SafeFile.Write(copyFile, copied);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The players' progress is saved without a copy: {e.Message}");
        }
    }

    /// <summary>The rules answer a list of [session, type, message]. Scripts hold the bytes of a message one in each character.</summary>
    void Send(ScriptTable? answers)
    {
        for (var i = 1; answers?.Get<ScriptTable>(i) is { } answer; i++)
            if (sessions.TryGetValue(answer.Get<int>(1), out var session)
                && !session.Outgoing.Writer.TryWrite(Frame(answer.Get<int>(2), ScriptBytes.ToBytes(answer.Get<string>(3)!))))
                session.Client.Close();
    }

    static byte[] Frame(int type, byte[] payload)
    {
        var frame = new byte[6 + payload.Length];
        BinaryPrimitives.WriteUInt16BigEndian(frame, (ushort)type);
        BinaryPrimitives.WriteInt32BigEndian(frame.AsSpan(2), payload.Length);
        payload.CopyTo(frame, 6);
        return frame;
    }
}
