namespace Quillmark.Engine;

using System.Net;
using System.Net.Sockets;
using Lua;

/// <summary>A socket for single messages, to any host that scripts may reach or to a fixed one.</summary>
sealed class UdpSocket(SocketModule module, Socket socket, LuaTable metatable) : ScriptSocket(module, socket, metatable)
{
    public const int LargestMessage = 65535;

    public static LuaTable Methods()
    {
        var methods = new SocketMethods<UdpSocket>("udp");
        methods.Add("setsockname", static (s, c) =>
        {
            s.Socket.Bind(OwnEndPoint(c));
            return [1];
        });
        methods.Add("setpeername", static (s, c) =>
        {
            s.Socket.Connect(c.GetArgument<string>(1) == "*" ? new IPEndPoint(IPAddress.Any, 0) : s.EndPoint(c, 1));
            return [1];
        });
        methods.Add("send", static (s, c) => s.Send(c, null));
        methods.Add("sendto", static (s, c) => s.Send(c, s.EndPoint(c, 2)));
        methods.Add("receive", static (s, c) => s.Receive(c)[..1]);
        methods.Add("receivefrom", static (s, c) => s.Receive(c));
        return methods.Metatable;
    }

    LuaValue[] Send(LuaFunctionExecutionContext c, EndPoint? to)
    {
        if (!Wait(SelectMode.SelectWrite))
            return [LuaValue.Nil, "timeout"];
        var data = PbLibrary.Bytes(c.Arguments, 1);
        _ = to == null ? Socket.Send(data) : Socket.SendTo(data, to);
        return [1];
    }

    LuaValue[] Receive(LuaFunctionExecutionContext c)
    {
        if (!Wait(SelectMode.SelectRead))
            throw new SocketException((int)SocketError.TimedOut);
        var buffer = new byte[LargestMessage];
        EndPoint sender = new IPEndPoint(IPAddress.Any, 0);
        var count = Socket.ReceiveFrom(buffer, ref sender);
        if (ScriptCalls.Argument(c, 1).TryRead<double>(out var most))
            count = (int)Math.Clamp(most, 0, count);
        return [ScriptBytes.ToText(buffer.AsSpan(0, count)), .. Name(sender)[..2]];
    }
}
