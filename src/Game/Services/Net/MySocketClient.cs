namespace Quillmark;

using System.Buffers.Binary;
using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using System.Threading.Channels;

/// <summary>A message of the game server or, with a type below 0, news of the connection.</summary>
public sealed partial class ProtoMessage(int type, MemoryStream? data)
{
    public int type = type;
    public MemoryStream? data = data;
}

public static class Protocal
{
    public const int CLIENT_ERROR = -100;
    public const int SERVER_DISCONNECTED = -1;
    public const int Connect = -7;
    public const int ConnectFail = -8;
    public const int Exception = 102;
    public const int Disconnect = 103;
    public const int Message = 104;
}

/// <summary>Cuts a stream of bytes into frames: 2 bytes type, 4 bytes length, payload, all big-endian.</summary>
public sealed class FrameCutter
{
    /// <summary>The most bytes of a frame: a longer one is a fault, or comes from a bad peer.</summary>
    public const int LargestFrame = 16 << 20;
    const int Header = 6;

    byte[] held = new byte[8192];
    int start, end;

    public void Feed(ReadOnlySpan<byte> bytes, Action<ProtoMessage> receive)
    {
        if (end + bytes.Length > held.Length)
        {
            var rest = held.AsSpan(start, end - start);
            var larger = rest.Length + bytes.Length > held.Length ? new byte[Math.Max(held.Length * 2, rest.Length + bytes.Length)] : held;
            rest.CopyTo(larger);
            (held, start, end) = (larger, 0, rest.Length);
        }
        bytes.CopyTo(held.AsSpan(end));
        end += bytes.Length;
        while (end - start >= Header)
        {
            var type = BinaryPrimitives.ReadUInt16BigEndian(held.AsSpan(start));
            var length = BinaryPrimitives.ReadInt32BigEndian(held.AsSpan(start + 2));
            if (length is < 0 or > LargestFrame)
                throw new InvalidDataException($"a frame claims {length} bytes");
            if (end - start - Header < length)
                return;
            receive(new ProtoMessage(type, new MemoryStream(held.AsSpan(start + Header, length).ToArray())));
            start += Header + length;
        }
    }

    /// <summary>Returns a frame for the server, or null if the payload is too long: here the length has only 2 bytes.</summary>
    public static byte[]? Build(int type, ReadOnlySpan<byte> payload)
    {
        if (payload.Length > ushort.MaxValue)
            return null;
        var frame = new byte[4 + payload.Length];
        BinaryPrimitives.WriteUInt16BigEndian(frame, (ushort)type);
        BinaryPrimitives.WriteUInt16BigEndian(frame.AsSpan(2), (ushort)payload.Length);
        payload.CopyTo(frame.AsSpan(4));
        return frame;
    }
}

/// <summary>
/// One connection to the game server. Reads and writes in the background. Messages wait in a queue, together with the news that the
/// connection is open (-7), has failed (-8), has ended (-1) or has broken (-100). Each connection needs a new client.
/// </summary>
public sealed class MySocketClient
{
    /// <summary>Milliseconds that the last messages have to leave.</summary>
    const int MostPatience = 1000;

    readonly ConcurrentQueue<ProtoMessage> recvMsgQueue = new();
    readonly Channel<byte[]> outgoing = Channel.CreateUnbounded<byte[]>(new UnboundedChannelOptions { SingleReader = true });
    readonly CancellationTokenSource closing = new();
    readonly TcpClient client = new() { NoDelay = true };
    volatile bool isConnected;
    volatile Task writing = Task.CompletedTask;

    public bool IsConnected => isConnected;

    public void Connect(string host, int port) => Task.Run(() => Run(host, port));

    public void Send(int type, byte[] bytes)
    {
        if (!isConnected)
            Log.Error("client.connected----->>false");
        else if (FrameCutter.Build(type & 0xFFFF, bytes) is { } frame)
            outgoing.Writer.TryWrite(frame);
        else
            Log.Error($"A message of {bytes.Length} bytes is too long for the server and stays here");
    }

    public ProtoMessage? Receive() => recvMsgQueue.TryDequeue(out var message) ? message : null;

    /// <summary>Closes the connection. Earlier messages still leave, if the server takes them within a second.</summary>
    public void Close()
    {
        isConnected = false;
        outgoing.Writer.TryComplete();
        writing.Wait(MostPatience);
        closing.Cancel();
        client.Close();
    }

    async Task Run(string host, int port)
    {
        try
        {
            var addresses = IPAddress.TryParse(host, out var address) ? [address] : await Dns.GetHostAddressesAsync(host, closing.Token);
            await client.ConnectAsync(addresses, port, closing.Token);
            OwnConnections.Announce(client.Client);
        }
        catch (Exception e)
        {
            // Closed before the connection was open.
            if (closing.IsCancellationRequested)
                return;
            // An unknown host is a failed connection, too: otherwise the player wouldn't be told.
            Close();
            Tell(Protocal.ConnectFail);
            Log.Error(e is SocketException { SocketErrorCode: SocketError.HostNotFound } ? "host invalid" : e.Message);
            return;
        }
        writing = Write();
        isConnected = true;
        Tell(Protocal.Connect);
        await Read();
    }

    async Task Read()
    {
        var (cutter, buffer) = (new FrameCutter(), new byte[8192]);
        try
        {
            var stream = client.GetStream();
            for (int count; (count = await stream.ReadAsync(buffer, closing.Token)) > 0;)
                cutter.Feed(buffer.AsSpan(0, count), recvMsgQueue.Enqueue);
            End(Protocal.SERVER_DISCONNECTED, "bytesRead < 1 Distype:>Disconnect");
        }
        catch (Exception e)
        {
            End(Protocal.CLIENT_ERROR, e.Message + " Distype:>Exception");
        }
    }

    /// <summary>Writes the frames, in the order of the calls to <see cref="Send"/>.</summary>
    async Task Write()
    {
        try
        {
            await foreach (var frame in outgoing.Reader.ReadAllAsync(closing.Token).ConfigureAwait(false))
                await client.GetStream().WriteAsync(frame, closing.Token).ConfigureAwait(false);
        }
        catch (Exception e)
        {
            // The reader notices the same error and reports it.
            if (!closing.IsCancellationRequested)
                Log.Error("OnWrite--->>>" + e.Message);
        }
    }

    void End(int news, string reason)
    {
        if (closing.IsCancellationRequested)
            return;
        // First, so that the log has it before anybody hears the news or closes the game.
        Log.Error($"Connection was closed by the server:>{reason}");
        Close();
        Tell(news);
    }

    void Tell(int news) => recvMsgQueue.Enqueue(new ProtoMessage(news, null));
}
