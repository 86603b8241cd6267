namespace Quillmark;

using System.Collections.Concurrent;
using System.Net.Sockets;

public sealed partial class ProtoMessage
{
    public int Type => this.type;
    public MemoryStream? Data => this.data;
}

/// <summary>
/// The same connection as <see cref="MySocketClient"/>, with a thread for each direction, for callers without a frame loop. Connecting
/// blocks.
/// </summary>
public sealed class Client
{
    /// <summary>Type of the last message, which ends the sending thread. The server gets it, too.</summary>
    const int SendThreadStop = 12345;

    readonly ConcurrentQueue<ProtoMessage> recvMsgQueue = new();
    readonly BlockingCollection<ProtoMessage> sendMsgQueue = [];
    TcpClient? tcpClient;
    Thread? recvMsgThread, sendMsgThread;

    /// <summary>Returns false if it can't connect, or is connected already.</summary>
    public bool Connect(string host, int port)
    {
        if (tcpClient != null)
            return false;
        try
        {
            tcpClient = new TcpClient(host, port) { NoDelay = true, SendTimeout = 1000 };
            OwnConnections.Announce(tcpClient.Client);
        }
        catch (Exception e)
        {
            Log.Info($"Connect error!!! {e}");
            return false;
        }
        var stream = tcpClient.GetStream();
        recvMsgThread = Start("Receiving", () => RecvMsgLoop(stream));
        sendMsgThread = Start("Sending", () => SendMsgLoop(stream));
        return true;
    }

    public void Send(int type, byte[] data) => Send(new ProtoMessage(type, new MemoryStream(data)));

    public void Send(ProtoMessage message) => sendMsgQueue.Add(message);

    public ProtoMessage? Receive() => recvMsgQueue.TryDequeue(out var message) ? message : null;

    /// <summary>Closes the connection after all earlier messages have left.</summary>
    public void Close()
    {
        if (tcpClient == null)
            return;
        Send(SendThreadStop, []);
        sendMsgThread!.Join();
        tcpClient.Close();
        recvMsgThread!.Join();
        tcpClient = null;
        recvMsgQueue.Clear();
        while (sendMsgQueue.TryTake(out _)) { }
    }

    static Thread Start(string name, Action loop)
    {
        var thread = new Thread(() => loop()) { IsBackground = true, Name = name };
        thread.Start();
        return thread;
    }

    void RecvMsgLoop(NetworkStream stream)
    {
        try
        {
            var (cutter, buffer) = (new FrameCutter(), new byte[8192]);
            for (int count; (count = stream.Read(buffer)) > 0;)
                cutter.Feed(buffer.AsSpan(0, count), recvMsgQueue.Enqueue);
            recvMsgQueue.Enqueue(new ProtoMessage(Protocal.SERVER_DISCONNECTED, null));
        }
        catch (Exception e) when (e is IOException or InvalidDataException or ObjectDisposedException)
        {
            Log.Info($"RecvThread error!!! {e}");
            recvMsgQueue.Enqueue(new ProtoMessage(Protocal.CLIENT_ERROR, null));
        }
        Log.Info("RecvThread finished.");
    }

    void SendMsgLoop(NetworkStream stream)
    {
        try
        {
            foreach (var message in sendMsgQueue.GetConsumingEnumerable())
            {
                if (FrameCutter.Build(message.type & 0xFFFF, message.data?.ToArray()) is { } frame)
                    stream.Write(frame);
                else
                    Log.Error("A message is too long for the server and stays here");
                if (message.type == SendThreadStop)
                    break;
            }
        }
        catch (Exception e) when (e is IOException or ObjectDisposedException)
        {
            Log.Info($"SendMsgLoop error!!! --- {e}");
            recvMsgQueue.Enqueue(new ProtoMessage(Protocal.CLIENT_ERROR, null));
        }
        Log.Info("SendThread finished.");
    }
}
