namespace Quillmark.Game.Tests;

using System.Net;
using System.Net.Sockets;
using System.Text;
using Quillmark.LocalServer;

/// <summary>The socket client against a real peer that misbehaves.</summary>
public sealed class ConnectionTests
{
    static List<ProtoMessage> Talk(Action<NetworkStream> peer, int expected, Action<MySocketClient>? act = null)
    {
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        var client = new MySocketClient();
        client.Connect("127.0.0.1", ((IPEndPoint)listener.LocalEndpoint).Port);
        using var other = listener.AcceptTcpClient();
        var work = Task.Run(() => peer(other.GetStream()));
        var heard = new List<ProtoMessage>();
        for (var end = Environment.TickCount64 + 5000; heard.Count < expected && Environment.TickCount64 < end; Thread.Sleep(1))
            while (client.Receive() is { } message)
            {
                heard.Add(message);
                if (message.type == Protocal.Connect)
                    act?.Invoke(client);
            }
        work.Wait(5000);
        client.Close();
        return heard;
    }

    static byte[] Frame(int type, params byte[] payload) =>
        [(byte)(type >> 8), (byte)type, 0, 0, (byte)(payload.Length >> 8), (byte)payload.Length, .. payload];

    [Fact]
    public void MessagesSentJustBeforeClosingStillArrive()
    {
        var arrived = new MemoryStream();
        Talk(peer => peer.CopyTo(arrived), 1, static client =>
        {
            for (byte i = 0; i < 10; i++)
                client.Send(i, [i]);
            client.Close();
        });
        Assert.Equal(Enumerable.Range(0, 10).SelectMany(static i => new byte[] { 0, (byte)i, 0, 1, (byte)i }), arrived.ToArray());
    }

    [Fact]
    public void TheClientWithThreadsUsesTheSameFrames()
    {
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        var (client, port) = (new Client(), ((IPEndPoint)listener.LocalEndpoint).Port);
        Assert.True(client.Connect("127.0.0.1", port));
        Assert.False(client.Connect("127.0.0.1", port));
        using var peer = listener.AcceptTcpClient();
        var stream = peer.GetStream();
        stream.Write([.. Frame(300, 1, 2, 3), .. Frame(5)]);
        client.Send(70000, new byte[300]);
        var frame = new byte[304];
        stream.ReadExactly(frame);
        Assert.Equal([0x11, 0x70, 0x01, 0x2C], frame[..4]);
        Assert.Equal((300, 3L), Next());
        Assert.Equal((5, 0L), Next());
        // The peer disconnects in the middle of a frame.
        stream.Write(Frame(5, 1, 2, 3), 0, 8);
        peer.Client.Shutdown(SocketShutdown.Send);
        Assert.Equal((Protocal.SERVER_DISCONNECTED, null), Next());
        client.Close();
        stream.ReadExactly(frame, 0, 4);
        Assert.Equal([0x30, 0x39, 0, 0], frame[..4]);

        (int, long?) Next()
        {
            ProtoMessage? message = null;
            Assert.True(SpinWait.SpinUntil(() => (message = client.Receive()) != null, 5000));
            return (message!.type, message.data?.Length);
        }
    }

    [Fact]
    public void FramesArriveWholeAndInOrderHoweverTheyAreCut()
    {
        byte[] stream = [.. Frame(300, 1, 2, 3), .. Frame(5), .. Frame(65535, [.. Enumerable.Range(0, 20000).Select(static i => (byte)i)])];
        var heard = Talk(peer =>
        {
            for (var at = 0; at < stream.Length;)
            {
                var count = Math.Min(at < 30 ? 1 : 7000, stream.Length - at);
                peer.Write(stream, at, count);
                peer.Flush();
                at += count;
            }
        }, 4);
        Assert.Equal([Protocal.Connect, 300, 5, 65535], heard.Select(static m => m.type));
        Assert.Equal([3, 0, 20000], heard.Skip(1).Select(static m => (int)m.data!.Length));
    }

    [Theory]
    [InlineData(new byte[] { 0, 1, 0x7F, 0xFF, 0xFF, 0xFF }, Protocal.CLIENT_ERROR)]
    [InlineData(new byte[] { 0, 1, 0xFF, 0xFF, 0xFF, 0xFF }, Protocal.CLIENT_ERROR)]
    [InlineData(new byte[] { 0, 1, 0, 0 }, Protocal.SERVER_DISCONNECTED)]
    public void ABadOrTornFrameEndsTheConnectionWithOneMessage(byte[] bytes, int news)
    {
        var heard = Talk(peer =>
        {
            peer.Write(bytes);
            peer.Socket.Shutdown(SocketShutdown.Send);
        }, 2);
        Assert.Equal([Protocal.Connect, news], heard.Select(static m => m.type));
    }

    [Fact]
    public void SentMessagesHaveAHeaderAndKeepTheirOrder()
    {
        var received = new byte[4 + 300 + 4];
        Talk(peer => peer.ReadExactly(received), 1, client =>
        {
            client.Send(70000, new byte[300]);
            client.Send(1, new byte[70000]);
            client.Send(2, []);
        });
        Assert.Equal(new byte[] { 4464 >> 8, 4464 & 255, 0x01, 0x2C }, received[..4]);
        Assert.Equal(new byte[] { 0, 2, 0, 0 }, received[^4..]);
    }

    [Fact]
    public void AFailedConnectionIsReportedOnce()
    {
        // Nobody listens at this port, and no other program can take it.
        using var silent = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
        silent.Bind(new IPEndPoint(IPAddress.Loopback, 0));
        var client = new MySocketClient();
        client.Connect("127.0.0.1", ((IPEndPoint)silent.LocalEndPoint!).Port);
        ProtoMessage? news = null;
        for (var end = Environment.TickCount64 + 5000; news == null && Environment.TickCount64 < end; Thread.Sleep(1))
            news = client.Receive();
        Assert.Equal(Protocal.ConnectFail, news?.type);
        Assert.Null(client.Receive());
    }

    /// <summary>Each caller begins a request and sends nothing more.</summary>
    [Fact]
    public async Task SilentClientsDontBlockTheServices()
    {
        using var server = new WebServer(static (_, _, _) => []);
        var silent = Enumerable.Range(0, 100).Select(_ => new TcpClient("127.0.0.1", server.Port)).ToArray();
        foreach (var caller in silent)
            caller.GetStream().Write(
                Encoding.ASCII.GetBytes($"POST / HTTP/1.1\r\nHost: 127.0.0.1:{server.Port}\r\nContent-Length: 9\r\n\r\n"));
        using var client = new HttpClient { Timeout = TimeSpan.FromSeconds(10) };
        Assert.Equal("", await client.GetStringAsync($"http://127.0.0.1:{server.Port}/"));
        foreach (var caller in silent)
            caller.Dispose();
    }

    [Fact]
    public void ABufferReadsWhatItWroteAndRejectsWrongLengths()
    {
        var buffer = new ByteBuffer();
        buffer.WriteInt(1);
        buffer.WriteShort(0x1234);
        buffer.WriteFloat(1f);
        buffer.WriteString("äb");
        buffer.WriteDouble(1.0);
        buffer.WriteBytes([7, 8]);
        var bytes = buffer.ToBytes();
        Assert.Equal("01000000" + "3412" + "3F800000" + "0300C3A462" + "3FF0000000000000" + "020000000708", Convert.ToHexString(bytes));
        var reader = new ByteBuffer(bytes);
        Assert.Equal((1, (ushort)0x1234, 1f, "äb", 1.0),
            (reader.ReadInt(), reader.ReadShort(), reader.ReadFloat(), reader.ReadString(), reader.ReadDouble()));
        Assert.Equal([7, 8], reader.ReadBytes());
        Assert.Equal(bytes.Length, reader.ReadBuffer().Length);
        Assert.Throws<InvalidDataException>(() => new ByteBuffer([255, 255, 255, 127, 1]).ReadBytes());
    }
}
