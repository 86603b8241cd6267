namespace Quillmark.Engine;

using System.Net.Sockets;
using Lua;

/// <summary>A stream socket: it listens, or is connected to another one.</summary>
sealed class TcpSocket(SocketModule module, Socket socket, LuaTable metatable) : ScriptSocket(module, socket, metatable)
{
    /// <summary>Maximum number of bytes to send at once: so few that sending never waits longer than the timeout.</summary>
    const int LargestPiece = 1400;

    readonly byte[] buffer = new byte[8192];
    readonly long began = System.Diagnostics.Stopwatch.GetTimestamp();
    int from, to;
    long received, sent;
    Task? connecting;

    public override bool HasData => from < to;

    public override bool IsReady => connecting?.IsCompleted != false;

    public static LuaTable Methods()
    {
        var methods = new SocketMethods<TcpSocket>("tcp");
        methods.Add("bind", static (s, c) =>
        {
            s.Socket.Bind(OwnEndPoint(c));
            return [1];
        });
        methods.Add("listen", static (s, c) =>
        {
            s.Socket.Listen(ScriptCalls.Argument(c, 1).TryRead<double>(out var waiting) ? (int)waiting : 32);
            return [1];
        });
        methods.Add("accept", static (s, _) => s.Wait(SelectMode.SelectRead)
            ? [LuaValue.FromUserData(new TcpSocket(s.Module, s.Socket.Accept(), s.Metatable!))] : [LuaValue.Nil, "timeout"]);
        methods.Add("connect", static (s, c) => s.Connect(c));
        methods.Add("send", static (s, c) => s.Send(c));
        methods.Add("receive", static (s, c) => s.Receive(c));
        methods.Add("shutdown", static (s, c) =>
        {
            s.Socket.Shutdown(ScriptCalls.Argument(c, 1).TryRead<string>(out var how) && how != "both"
                ? how == "send" ? SocketShutdown.Send : SocketShutdown.Receive : SocketShutdown.Both);
            return [1];
        });
        methods.Add("getstats", static (s, _) =>
            [s.received, s.sent, System.Diagnostics.Stopwatch.GetElapsedTime(s.began).TotalSeconds]);
        methods.Add("dirty", static (s, _) => [s.HasData]);
        return methods.Metatable;
    }

    /// <summary>After "timeout" the socket goes on connecting: "select" tells when it can be written to.</summary>
    LuaValue[] Connect(LuaFunctionExecutionContext c)
    {
        connecting ??= Socket.ConnectAsync(EndPoint(c, 1));
        return AwaitConnection() ? [1] : [LuaValue.Nil, "timeout"];
    }

    bool AwaitConnection()
    {
        if (connecting == null)
            return true;
        if (!Wait(microseconds => connecting.IsCompleted || Task.WaitAny([connecting], microseconds / 1000) == 0))
            return false;
        var done = connecting;
        connecting = null;
        done.GetAwaiter().GetResult();
        OwnConnections.Announce(Socket);
        return true;
    }

    /// <summary>Returns the position of the last byte that was sent, also after an error.</summary>
    LuaValue[] Send(LuaFunctionExecutionContext c)
    {
        var data = PbLibrary.Bytes(c.Arguments, 1);
        int Place(int index, int otherwise) => !ScriptCalls.Argument(c, index).TryRead<double>(out var place) ? otherwise
            : place < 0 ? data.Length + (int)place + 1 : (int)place;
        var start = Math.Max(1, Place(2, 1));
        var end = Math.Min(data.Length, Place(3, data.Length));
        var next = start - 1;
        try
        {
            if (!AwaitConnection())
                return [LuaValue.Nil, "timeout", next];
            while (next < end)
            {
                if (!Wait(SelectMode.SelectWrite))
                    return [LuaValue.Nil, "timeout", next];
                var count = Socket.Send(data.AsSpan(next, Math.Min(LargestPiece, end - next)));
                next += count;
                sent += count;
            }
            return [next];
        }
        catch (SocketException e)
        {
            return [LuaValue.Nil, SocketModule.Word(e.SocketErrorCode), next];
        }
    }

    /// <summary>Receives a line, so many bytes, or all until the other side closes. With an error comes what was received before.</summary>
    LuaValue[] Receive(LuaFunctionExecutionContext c)
    {
        var pattern = ScriptCalls.Argument(c, 1);
        var data = new MemoryStream();
        if (ScriptCalls.Argument(c, 2).TryRead<string>(out var prefix))
            data.Write(ScriptBytes.ToBytes(prefix));
        var before = data.Length;
        var isLine = pattern.Type == LuaValueType.Nil || pattern.ToString().TrimStart('*').StartsWith('l');
        var isAll = !isLine && pattern.ToString().TrimStart('*').StartsWith('a');
        if (!isLine && !isAll && !pattern.TryRead<double>(out _))
            throw new ScriptException("bad argument #1 to 'receive' (invalid receive pattern)");
        var wanted = isLine || isAll ? long.MaxValue : (long)pattern.Read<double>();
        LuaValue Text() => ScriptBytes.ToText(data.GetBuffer().AsSpan(0, (int)data.Length));
        try
        {
            while (data.Length < wanted)
            {
                if (!HasData && Fill() is { } failure)
                    return isAll && failure == "closed" && data.Length > before ? [Text()] : [LuaValue.Nil, failure, Text()];
                if (!isLine)
                {
                    var count = (int)Math.Min(to - from, wanted - data.Length);
                    data.Write(buffer, from, count);
                    from += count;
                    continue;
                }
                while (from < to)
                {
                    var value = buffer[from++];
                    if (value == '\n')
                        return [Text()];
                    if (value != '\r')
                        data.WriteByte(value);
                }
            }
            return [Text()];
        }
        catch (SocketException e)
        {
            return [LuaValue.Nil, SocketModule.Word(e.SocketErrorCode), Text()];
        }
    }

    /// <summary>Receives data into the buffer; returns null, or the reason why nothing came.</summary>
    string? Fill()
    {
        if (!AwaitConnection() || !Wait(SelectMode.SelectRead))
            return "timeout";
        (from, to) = (0, Socket.Receive(buffer));
        received += to;
        return to == 0 ? "closed" : null;
    }
}
