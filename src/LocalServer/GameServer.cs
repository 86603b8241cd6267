namespace Quillmark.LocalServer;

using System.Buffers.Binary;
using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using System.Text;
using System.Text.Json;
using System.Threading.Channels;

/// <summary>
/// The game server: frames over TCP, answered by the rules of content/Server. One thread runs the rules, message by message, and keeps the
/// players' progress in a file after each one that changed it.
/// </summary>
public sealed class GameServer : IDisposable
{
    readonly TcpListener listener = new(IPAddress.Loopback, 0);
    readonly BlockingCollection<Action<ScriptHost>> work = [];
    readonly ConcurrentDictionary<int, Session> sessions = [];
    readonly string progressFile;
    readonly Thread thread;
    string saved = "";
    int lastSession;

    sealed record Session(TcpClient Client, Channel<byte[]> Outgoing);

    public GameServer(string folder)
    {
        progressFile = folder + "/progress.json";
        listener.Start();
        Port = ((IPEndPoint)listener.LocalEndpoint).Port;
        thread = new Thread(RunRules) { IsBackground = true, Name = "Game server" };
        thread.Start();
        _ = Accept();
    }

    public int Port { get; }

    /// <summary>Whatever has arrived is still answered and saved.</summary>
    public void Dispose()
    {
        listener.Stop();
        foreach (var session in sessions.Values)
            session.Client.Close();
        work.CompleteAdding();
        thread.Join(3000);
    }

    async Task Accept()
    {
        while (true)
            try
            {
                var client = await listener.AcceptTcpClientAsync().ConfigureAwait(false);
                client.NoDelay = true;
                var (id, session) = (Interlocked.Increment(ref lastSession), new Session(client, Channel.CreateBounded<byte[]>(1000)));
                sessions[id] = session;
                _ = Write(session);
                _ = Read(id, client);
            }
            catch (Exception e) when (e is SocketException or ObjectDisposedException)
            {
                return;
            }
    }

    async Task Read(int id, TcpClient client)
    {
        try
        {
            var stream = client.GetStream();
            var header = new byte[4];
            while (true)
            {
                await stream.ReadExactlyAsync(header).ConfigureAwait(false);
                var payload = new byte[BinaryPrimitives.ReadUInt16BigEndian(header.AsSpan(2))];
                await stream.ReadExactlyAsync(payload).ConfigureAwait(false);
                var (type, text) = (BinaryPrimitives.ReadUInt16BigEndian(header), Encoding.UTF8.GetString(payload));
                Do(rules => Receive(rules, id, type, text));
            }
        }
        catch (Exception e) when (e is IOException or ObjectDisposedException or InvalidOperationException)
        {
            sessions.TryRemove(id, out _);
            client.Close();
            Do(rules => rules.Call("Leave", id));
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

    void Do(Action<ScriptHost> action)
    {
        if (!work.IsAddingCompleted)
            work.TryAdd(action);
    }

    void RunRules()
    {
        using var rules = new ScriptHost(static name => File.Exists($"{Device.AssetsPath}/Server/{name}.lua")
            ? File.ReadAllBytes($"{Device.AssetsPath}/Server/{name}.lua") : null);
        try
        {
            rules.DoFile("Rules");
            if (File.Exists(progressFile))
                Load(rules);
        }
        catch (Exception e) when (e is ScriptException or IOException)
        {
            Log.Error($"The local server's rules don't start: {e.Message}", e);
        }
        foreach (var action in work.GetConsumingEnumerable())
            try
            {
                action(rules);
                if (rules.Invoke<string>("Save") is not { } text || text == saved)
                    continue;
                SafeFile.Write(progressFile, text);
                saved = text;
            }
            catch (Exception e) when (e is ScriptException or IOException or UnauthorizedAccessException)
            {
                Log.Error($"The local server: {e.Message}", e);
            }
    }

    /// <summary>A file that can't be read is put aside: the next save would replace it, and with it everybody's progress.</summary>
    void Load(ScriptHost rules)
    {
        try
        {
            rules.Call("Load", saved = File.ReadAllText(progressFile));
        }
        catch (ScriptException)
        {
            File.Move(progressFile, progressFile + ".damaged", overwrite: true);
            throw;
        }
    }

    /// <summary>The rules answer a list of [session, type, message].</summary>
    void Receive(ScriptHost rules, int id, int type, string text)
    {
        if (rules.Invoke<int, int, string, string>("Receive", id, type, text) is not { } answers)
            return;
        using var list = JsonDocument.Parse(answers);
        if (list.RootElement.ValueKind != JsonValueKind.Array)
            return;
        foreach (var answer in list.RootElement.EnumerateArray())
            if (sessions.TryGetValue(answer[0].GetInt32(), out var session)
                && !session.Outgoing.Writer.TryWrite(Frame(answer[1].GetInt32(), answer[2].GetRawText())))
                session.Client.Close();
    }

    static byte[] Frame(int type, string text)
    {
        var payload = Encoding.UTF8.GetBytes(text);
        var frame = new byte[6 + payload.Length];
        BinaryPrimitives.WriteUInt16BigEndian(frame, (ushort)type);
        BinaryPrimitives.WriteInt32BigEndian(frame.AsSpan(2), payload.Length);
        payload.CopyTo(frame, 6);
        return frame;
    }
}
