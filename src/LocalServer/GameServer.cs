namespace Quillmark.LocalServer;

using System.Buffers.Binary;
using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using System.Threading.Channels;

/// <summary>
/// The game server: frames over TCP, answered by the rules of content/Server. One thread runs the rules, message by message. If a message
/// changes the players' progress, it saves the progress before it answers, and afterwards saves a copy.
/// </summary>
public sealed class GameServer : IDisposable
{
    /// <summary>Milliseconds for which an unreadable file is tried again at the start. Later, each message tries once.</summary>
    const int Patience = 2000;

    readonly TcpListener listener = new(IPAddress.Loopback, 0);
    readonly Channel<Action<ScriptHost>> work = Channel.CreateUnbounded<Action<ScriptHost>>();
    readonly ConcurrentDictionary<int, Session> sessions = [];
    readonly string folder, progressFile, copyFile;
    readonly Thread thread;
    readonly Lock saving = new();

    /// <summary>Damaged files. They are renamed at the next save; until then, another start would find and report them, too.</summary>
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

    /// <summary>Ends all connections. What the clients had sent by then is saved.</summary>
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
            // The next server has the folder for itself. Messages that weren't saved aren't answered either, and come again.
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
                // The client has closed the connection already.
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
                var (id, session) = (Interlocked.Increment(ref lastSession),
                    new Session(client, client.Client, Channel.CreateBounded<byte[]>(1000)));
                sessions[id] = session;
                _ = Write(session);
                _ = Read(id, session);
            }
            catch (Exception e) when (e is SocketException or ObjectDisposedException or InvalidOperationException)
            {
                // One failure, as when too many files are open, must not keep all later clients out.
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

    /// <summary>Runs an action and logs what it throws: a faulty message must not end the server for the other players.</summary>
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

    /// <summary>
    /// Loads the players' progress. As long as a file can't be read, no message is served: the next save would replace the file, and with
    /// it everybody's progress.
    /// </summary>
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

    /// <summary>Loads the progress. The copy is read only if the file itself isn't sound.</summary>
    void TakeAll(ScriptHost rules, int patience)
    {
        damagedFiles.Clear();
        var own = Take(rules, progressFile, patience);
        if (own == true)
            return;
        var copied = Take(rules, copyFile, patience);
        // The progress of some player was damaged, and the copy has it.
        if (own == false && copied == true)
            damagedFiles.Add(progressFile);
        if (own == null && copied != null || copied == true)
            rules.Call("Announce", "progressFromCopy");
        else if (own == null && damagedFiles.Count > 0)
            rules.Call("Announce", "progressLost");
    }

    /// <summary>Loads a file. Returns whether the progress of all players is sound now; null if the file is missing or unusable.</summary>
    bool? Take(ScriptHost rules, string file, int patience)
    {
        try
        {
            // "saved" isn't set, so that the first message writes the file: players learn at once if their progress can't be saved.
            return rules.Invoke<string, bool>("Load", SafeFile.Read(file, File.ReadAllText, patience));
        }
        catch (Exception e) when (e is FileNotFoundException or DirectoryNotFoundException)
        {
            // There was no save yet. "File.Exists" would also be false for a folder that can't be opened just now.
            return null;
        }
        catch (ScriptException e)
        {
            Log.Error($"The players' progress in {file} is damaged: {e.Message}", e);
            damagedFiles.Add(file);
            return null;
        }
    }

    /// <summary>Runs the rules on a message. The answer leaves when the progress is saved: what a player has seen is never lost.</summary>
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

    /// <summary>Saves the copy while no message waits: on a slow disk a player would wait twice as long, and run into a timeout.</summary>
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

    /// <summary>Sends the rules' answers, a list of [session, type, message]. A script's message has one byte in each character.</summary>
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
