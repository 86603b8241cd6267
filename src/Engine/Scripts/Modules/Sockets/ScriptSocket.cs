namespace Quillmark.Engine;

using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using Lua;

/// <summary>
/// Timeouts, addresses and options of all script sockets. They wait in short pieces, so that an endless wait can be stopped.
/// </summary>
abstract class ScriptSocket(SocketModule module, Socket socket, LuaTable metatable) : ILuaUserData
{
    /// <summary>Timeouts in seconds: for each wait, and for a whole call.</summary>
    double eachWait = double.PositiveInfinity, wholeCall = double.PositiveInfinity;
    long callBegan;

    public Socket Socket => socket;
    public bool IsClosed { get; private set; }

    /// <summary>Whether received data is waiting in the buffer.</summary>
    public virtual bool HasData => false;

    /// <summary>Whether the socket isn't connecting any more.</summary>
    public virtual bool IsReady => true;

    public LuaTable? Metatable { get; set; } = metatable;

    public Span<LuaValue> UserValues => default;

    protected SocketModule Module => module;

    public static void AddShared<T>(SocketMethods<T> methods) where T : ScriptSocket
    {
        methods.Add("settimeout", static (s, c) =>
        {
            var patience = ScriptCalls.Argument(c, 1).TryRead<double>(out var seconds) && seconds >= 0 ? seconds : double.PositiveInfinity;
            if (ScriptCalls.Argument(c, 2).TryRead<string>(out var mode) && mode is "t" or "r")
                s.wholeCall = patience;
            else
                s.eachWait = patience;
            return [1];
        });
        methods.Add("gettimeout", static (s, _) =>
        {
            return [Shown(s.eachWait), Shown(s.wholeCall)];
            static double Shown(double patience) => double.IsFinite(patience) ? patience : -1;
        });
        methods.Add("close", static (s, _) =>
        {
            s.IsClosed = true;
            s.Socket.Dispose();
            return [1];
        });
        methods.Add("getsockname", static (s, _) => Name(s.Socket.LocalEndPoint));
        methods.Add("getpeername", static (s, _) =>
            Name(s.Socket.RemoteEndPoint ?? throw new SocketException((int)SocketError.NotConnected)));
        methods.Add("getfd", static (s, _) => [(int)s.Socket.Handle]);
        methods.Add("getfamily", static (_, _) => ["inet"]);
        methods.Add("setoption", static (s, c) =>
        {
            s.SetOption(c.GetArgument<string>(1), ScriptCalls.Argument(c, 2));
            return [1];
        });
        methods.Add("getoption", static (s, c) => [s.GetOption(c.GetArgument<string>(1))]);
    }

    public void BeginCall() => callBegan = Stopwatch.GetTimestamp();

    /// <summary>Waits for the socket; returns false when the time is up.</summary>
    protected bool Wait(SelectMode mode) => Wait(microseconds => socket.Poll(microseconds, mode));

    protected bool Wait(Func<int, bool> isDone)
    {
        var began = Stopwatch.GetTimestamp();
        while (true)
        {
            var left = 1e6 * Math.Min(eachWait - Stopwatch.GetElapsedTime(began).TotalSeconds,
                wholeCall - Stopwatch.GetElapsedTime(callBegan).TotalSeconds);
            if (isDone((int)Math.Clamp(left, 0, ScriptWatch.PieceOfWaiting.TotalMicroseconds)))
                return true;
            if (left <= 0)
                return false;
            module.Watch.Look(ScriptWatch.PieceOfWaiting);
        }
    }

    protected IPEndPoint EndPoint(LuaFunctionExecutionContext c, int index) =>
        new(module.Resolve(c.GetArgument<string>(index)), PortAt(c, index + 1));

    /// <summary>Returns the address to bind to: always the loopback, as other machines must not reach what a script opens.</summary>
    protected static IPEndPoint OwnEndPoint(LuaFunctionExecutionContext c) => c.GetArgument<string>(1) is "*" or "0.0.0.0" or "localhost"
        || IPAddress.TryParse(c.GetArgument<string>(1), out var address) && IPAddress.IsLoopback(address)
        ? new IPEndPoint(IPAddress.Loopback, PortAt(c, 2)) : throw new SocketException((int)SocketError.AddressNotAvailable);

    protected static LuaValue[] Name(EndPoint? at) =>
        at is IPEndPoint ip ? [ip.Address.ToString(), ip.Port, "inet"] : [LuaValue.Nil, "closed"];

    static int PortAt(LuaFunctionExecutionContext c, int index) =>
        c.GetArgument<double>(index) is >= 0 and <= 65535 and var port ? (int)port
        : throw new ScriptException("a port is a number from 0 to 65535");

    void SetOption(string name, LuaValue value)
    {
        var (level, option) = OptionOf(name);
        if (value.TryRead<double>(out var number))
            socket.SetSocketOption(level, option, (int)number);
        else if (option != SocketOptionName.Linger)
            socket.SetSocketOption(level, option, value.ToBoolean());
        else if (value.TryRead<LuaTable>(out var linger))
            socket.LingerState = new LingerOption(linger["on"].ToBoolean(),
                linger["timeout"].TryRead<double>(out var seconds) ? (int)seconds : 0);
        else
            throw new ScriptException("linger wants a table with on and timeout");
    }

    LuaValue GetOption(string name)
    {
        var (level, option) = OptionOf(name);
        return socket.GetSocketOption(level, option) switch
        {
            LingerOption linger => new LuaTable { ["on"] = linger.Enabled, ["timeout"] = linger.LingerTime },
            int number when name.StartsWith("tcp-keep", StringComparison.Ordinal) => number,
            var isOn => isOn is not 0,
        };
    }

    static (SocketOptionLevel Level, SocketOptionName Name) OptionOf(string name) => name switch
    {
        "keepalive" => (SocketOptionLevel.Socket, SocketOptionName.KeepAlive),
        "reuseaddr" or "reuseport" => (SocketOptionLevel.Socket, SocketOptionName.ReuseAddress),
        "broadcast" => (SocketOptionLevel.Socket, SocketOptionName.Broadcast),
        "dontroute" => (SocketOptionLevel.Socket, SocketOptionName.DontRoute),
        "linger" => (SocketOptionLevel.Socket, SocketOptionName.Linger),
        "tcp-nodelay" => (SocketOptionLevel.Tcp, SocketOptionName.NoDelay),
        "tcp-keepidle" => (SocketOptionLevel.Tcp, SocketOptionName.TcpKeepAliveTime),
        "tcp-keepintvl" => (SocketOptionLevel.Tcp, SocketOptionName.TcpKeepAliveInterval),
        "tcp-keepcnt" => (SocketOptionLevel.Tcp, SocketOptionName.TcpKeepAliveRetryCount),
        _ => throw new ScriptException($"unsupported option '{name}'"),
    };
}

/// <summary>The methods of one kind of socket. Network errors are returned as nil and a word.</summary>
sealed class SocketMethods<T> where T : ScriptSocket
{
    readonly LuaTable methods = new();

    public SocketMethods(string name)
    {
        Metatable = new LuaTable
        {
            ["__index"] = methods,
            ["__tostring"] = new LuaFunction("tostring", (c, _) =>
                new(c.Return($"{name}: {c.GetArgument(0).Read<ILuaUserData>().GetHashCode():x8}"))),
        };
        ScriptSocket.AddShared(this);
    }

    public LuaTable Metatable { get; }

    public void Add(string name, Func<T, LuaFunctionExecutionContext, LuaValue[]> run) => methods[name] = new LuaFunction(name, (c, _) =>
    {
        if (!ScriptCalls.Argument(c, 0).TryRead<ILuaUserData>(out var data) || data is not T socket)
            throw new ScriptException("expected a socket; is it a call with \".\" instead of \":\"?");
        if (socket.IsClosed && name != "close")
            return new(c.Return(LuaValue.Nil, "closed"));
        socket.BeginCall();
        try
        {
            return new(c.Return(run(socket, c)));
        }
        catch (SocketException e)
        {
            return new(c.Return(LuaValue.Nil, SocketModule.Word(e.SocketErrorCode)));
        }
    });
}
