namespace Quillmark.Engine;

using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using Lua;

/// <summary>"socket.core": talks to the loopback and to the hosts that the game allows, and to nobody else.</summary>
sealed class SocketModule
{
    static readonly TimeSpan longestSearch = TimeSpan.FromSeconds(4);

    /// <summary>
    /// Lets scripts stop at the first network error: "try" raises it, "protect" returns it as nil and a word. "connect" opens a stream in
    /// one call, and returns errors in the same way.
    /// </summary>
    const string trying = """
        local tcp = ...
        local type, error, pcall, select = type, error, pcall, select
        local failure = {}
        local function skip(n, ...) return select(n + 1, ...) end
        local function newtry(atEnd)
            return function(ok, ...)
                if ok then return ok, ... end
                if atEnd then pcall(atEnd) end
                error({[failure] = (...)})
            end
        end
        local function answer(ok, e, ...)
            if ok then return e, ... end
            if type(e) == 'table' and e[failure] then return nil, e[failure] end
            error(e, 0)
        end
        local function protect(f) return function(...) return answer(pcall(f, ...)) end end
        local connect = protect(function(address, port, ownAddress, ownPort)
            local socket = tcp()
            local try = newtry(function() socket:close() end)
            if ownAddress then try(socket:bind(ownAddress, ownPort or 0)) end
            try(socket:connect(address, port))
            return socket
        end)
        return skip, newtry, protect, connect
        """;

    readonly ScriptHost host;
    readonly LuaTable tcp = TcpSocket.Methods(), udp = UdpSocket.Methods();

    SocketModule(ScriptHost host) => this.host = host;

    public ScriptWatch Watch => host.Watch;

    public static void Open(ScriptHost host) => host.AddModule("socket.core", new SocketModule(host).Make());

    public static string Word(SocketError error) => error switch
    {
        SocketError.TimedOut or SocketError.WouldBlock => "timeout",
        SocketError.ConnectionRefused => "connection refused",
        SocketError.HostNotFound or SocketError.NoData or SocketError.TryAgain => "host not found",
        SocketError.ConnectionReset or SocketError.ConnectionAborted or SocketError.Shutdown or SocketError.NotConnected => "closed",
        SocketError.AddressAlreadyInUse => "address already in use",
        SocketError.AccessDenied => "permission denied",
        _ => new SocketException((int)error).Message.ToLowerInvariant(),
    };

    /// <summary>The address of a host that scripts may reach.</summary>
    public IPAddress Resolve(string name) => Addresses(name)[0];

    LuaTable Make()
    {
        var dns = new LuaTable();
        var module = new LuaTable
        {
            ["dns"] = dns, ["_VERSION"] = "3.1.0", ["_SETSIZE"] = 1024, ["_DATAGRAMSIZE"] = UdpSocket.LargestMessage
        };

        void Add(LuaTable table, string name, Func<LuaFunctionExecutionContext, LuaValue[]> run) =>
            table[name] = new LuaFunction(name, (c, _) =>
            {
                try
                {
                    return new(c.Return(run(c)));
                }
                catch (SocketException e)
                {
                    return new(c.Return(LuaValue.Nil, Word(e.SocketErrorCode)));
                }
            });

        Add(module, "gettime", static _ => [(DateTime.UtcNow - DateTime.UnixEpoch).TotalSeconds]);
        Add(module, "sleep", c =>
        {
            Wait(c.GetArgument<double>(0), static left => Thread.Sleep(left));
            return [];
        });
        Add(module, "select", Select);
        Add(module, "tcp", _ => [LuaValue.FromUserData(new TcpSocket(this,
            new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp), tcp))]);
        Add(module, "udp", _ => [LuaValue.FromUserData(new UdpSocket(this,
            new Socket(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp), udp))]);
        Add(dns, "gethostname", static _ => [Dns.GetHostName()]);
        Add(dns, "toip", c =>
        {
            var addresses = Addresses(c.GetArgument<string>(0));
            return [addresses[0].ToString(), Entry(c.GetArgument<string>(0), addresses)];
        });
        Add(dns, "tohostname", c =>
        {
            var addresses = Addresses(c.GetArgument<string>(0));
            var name = IPAddress.IsLoopback(addresses[0]) ? "localhost" : Search(Dns.GetHostEntryAsync(addresses[0])).HostName;
            return [name, Entry(name, addresses)];
        });
        Add(dns, "getaddrinfo", c =>
        {
            var list = new LuaTable();
            foreach (var address in Addresses(c.GetArgument<string>(0)))
                list[list.ArrayLength + 1] = new LuaTable { ["family"] = "inet", ["addr"] = address.ToString() };
            return [list];
        });
        // All sockets speak IPv4.
        (module["tcp4"], module["udp4"]) = (module["tcp"], module["udp"]);
        var functions = host.RunRaw(host.Load(System.Text.Encoding.UTF8.GetBytes(trying), "socket"), [module["tcp"]]);
        (module["skip"], module["newtry"], module["protect"], module["connect"]) = (functions[0], functions[1], functions[2], functions[3]);
        return module;
    }

    static LuaTable Entry(string name, IPAddress[] addresses)
    {
        var list = new LuaTable();
        for (var i = 0; i < addresses.Length; i++)
            list[i + 1] = addresses[i].ToString();
        return new LuaTable { ["name"] = name, ["alias"] = new LuaTable(), ["ip"] = list };
    }

    IPAddress[] Addresses(string name)
    {
        if (name is "localhost" or "0.0.0.0" || IPAddress.TryParse(name, out var address) && IPAddress.IsLoopback(address))
            return [IPAddress.Loopback];
        if (!host.MayReach(name))
            throw new SocketException((int)SocketError.AccessDenied);
        var found = Array.FindAll(Search(Dns.GetHostAddressesAsync(name)), static a => a.AddressFamily == AddressFamily.InterNetwork);
        return found.Length > 0 ? found : throw new SocketException((int)SocketError.HostNotFound);
    }

    /// <summary>Waits a few seconds at most: an unknown name must not block the game.</summary>
    T Search<T>(Task<T> search)
    {
        Wait(longestSearch.TotalSeconds, left => Task.WaitAny([search], left), () => search.IsCompleted);
        return search.IsCompleted ? search.GetAwaiter().GetResult() : throw new SocketException((int)SocketError.TimedOut);
    }

    void Wait(double seconds, Action<TimeSpan> rest, Func<bool>? isDone = null)
    {
        var began = Stopwatch.GetTimestamp();
        while (isDone?.Invoke() != true && seconds - Stopwatch.GetElapsedTime(began).TotalSeconds is > 0 and var left)
        {
            rest(left < ScriptWatch.PieceOfWaiting.TotalSeconds ? TimeSpan.FromSeconds(left) : ScriptWatch.PieceOfWaiting);
            Watch.Look(ScriptWatch.PieceOfWaiting);
        }
    }

    /// <summary>Returns the sockets that can be read or written without waiting, in lists that also give the index of each.</summary>
    LuaValue[] Select(LuaFunctionExecutionContext c)
    {
        var (readers, writers) = (Sockets(ScriptCalls.Argument(c, 0)), Sockets(ScriptCalls.Argument(c, 1)));
        var seconds = ScriptCalls.Argument(c, 2).TryRead<double>(out var given) && given >= 0 ? given : double.MaxValue;
        var began = Stopwatch.GetTimestamp();
        while (true)
        {
            var readable = readers.FindAll(static s => s.HasData || s.IsReady && s.Socket.Poll(0, SelectMode.SelectRead));
            var writable = writers.FindAll(static s => s.IsReady && s.Socket.Poll(0, SelectMode.SelectWrite));
            var isOver = Stopwatch.GetElapsedTime(began).TotalSeconds >= seconds;
            if (readable.Count + writable.Count > 0)
                return [ListOf(readable), ListOf(writable)];
            if (isOver)
                return [ListOf(readable), ListOf(writable), "timeout"];
            Thread.Sleep(1);
            Watch.Look(ScriptWatch.PieceOfWaiting);
        }
    }

    static List<ScriptSocket> Sockets(LuaValue list)
    {
        var sockets = new List<ScriptSocket>();
        if (list.Type is not (LuaValueType.Nil or LuaValueType.Table))
            throw new ScriptException($"table expected, got {ScriptConvert.Describe(list)}");
        if (list.TryRead<LuaTable>(out var table))
            for (var i = 1; i <= table.ArrayLength; i++)
                if (table[i].TryRead<ILuaUserData>(out var data) && data is ScriptSocket { IsClosed: false } socket)
                    sockets.Add(socket);
        return sockets;
    }

    static LuaTable ListOf(List<ScriptSocket> sockets)
    {
        var list = new LuaTable();
        for (var i = 0; i < sockets.Count; i++)
        {
            list[i + 1] = LuaValue.FromUserData(sockets[i]);
            list[LuaValue.FromUserData(sockets[i])] = i + 1;
        }
        return list;
    }
}
