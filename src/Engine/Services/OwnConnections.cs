namespace Quillmark.Engine;

using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;

/// <summary>
/// Connections that this process has opened. Every user of this machine finds the ports of the local services, and could play with this
/// one's progress: whoever keeps that listens only to those who are announced here.
/// </summary>
public static class OwnConnections
{
    static readonly ConcurrentDictionary<IPEndPoint, bool> ends = new();

    /// <summary>Before its first message.</summary>
    public static void Announce(Socket own) => ends[Plain(own.LocalEndPoint)] = true;

    /// <summary>Whether the other side is announced. That counts once: later the same port may be somebody else's.</summary>
    public static bool Take(Socket accepted) => ends.TryRemove(Plain(accepted.RemoteEndPoint), out _);

    static IPEndPoint Plain(EndPoint? end) => new(((IPEndPoint)end!).Address.MapToIPv4(), ((IPEndPoint)end).Port);
}
