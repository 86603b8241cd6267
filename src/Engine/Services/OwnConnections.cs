namespace Quillmark.Engine;

using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;

/// <summary>
/// Connections that this process has opened. Every user of this machine can reach the ports of the local services and could change this
/// player's progress: the services accept only connections announced here.
/// </summary>
public static class OwnConnections
{
    static readonly ConcurrentDictionary<IPEndPoint, bool> ends = new();

    /// <summary>Announces a connection, before its first message.</summary>
    public static void Announce(Socket own) => ends[Plain(own.LocalEndPoint)] = true;

    /// <summary>Whether the other side is announced. Each announcement counts once: later another process may have the same port.</summary>
    public static bool Take(Socket accepted) => ends.TryRemove(Plain(accepted.RemoteEndPoint), out _);

    static IPEndPoint Plain(EndPoint? end) => new(((IPEndPoint)end!).Address.MapToIPv4(), ((IPEndPoint)end).Port);
}
