namespace Quillmark;

using System.Globalization;
using System.Net.NetworkInformation;
using System.Net.Sockets;

/// <summary>Facts about the device that go with every report. Unknown ones are "None".</summary>
public sealed class CDeviceInfo
{
    /// <summary>Only for scripts: no report contains them.</summary>
    public int opcode, step;

    public long server_id, uid, op_time, runm;
    public string mac_address = "None", ip = "None", udid = "None", os = "None", device = "None", login_tag = "None", language = "None",
        email = "None", info = "None", netcode = "None", nettype = "None", devres = "None", cpunum = "None", cpumaxf = "None",
        cpuminf = "None", nation = "None", mark1 = "None", mark2 = "None", mark3 = "None", imei = "None";

    /// <summary>Returns the fields in the order in which the service reads them.</summary>
    internal (string, object)[] Fields(int step) =>
    [
        ("server_id", server_id), ("uid", uid), ("step", step), ("mac_address", mac_address), ("ip", ip), ("udid", udid),
        ("os", os), ("device", device), ("login_tag", login_tag), ("op_time", op_time), ("language", language), ("email", email),
        ("info", info), ("runm", runm), ("netcode", netcode), ("nettype", nettype), ("devres", devres), ("cpunum", cpunum),
        ("cpumaxf", cpumaxf), ("cpuminf", cpuminf), ("nation", nation), ("mark1", mark1), ("mark2", mark2), ("mark3", mark3),
    ];
}

/// <summary>Reports numbered steps of the start and of updates, for the editions that want them.</summary>
public static class BuryingPoint
{
    public enum ADDRESSFAM
    {
        IPv4 = 0,
        IPv6 = 1,
    }

    static readonly List<int> preSteps = [];
    static bool inited;

    static BuryingPoint() => World.OnReset(static () =>
    {
        preSteps.Clear();
        (inited, cDeviceInfo) = (false, new CDeviceInfo());
    });

    public static CDeviceInfo cDeviceInfo { get; private set; } = new();

    /// <summary>Starts the reports. The host's args: name, udid, mac, imei, nation, mark, kind and code of the network.</summary>
    public static void Init(string[]? args)
    {
        inited = true;
        var info = cDeviceInfo;
        info.ip = GetIP(ADDRESSFAM.IPv4) ?? "None";
        (info.os, info.device, info.runm) = (Device.OperatingSystem, Device.Model, Device.MemoryMegabytes);
        info.login_tag = $"{AppConst.channel.Version}.{AppConst.channel.VersionCode}";
        info.devres = $"{Screen.Width} x {Screen.Height}";
        info.cpunum = Device.ProcessorCount.ToString(CultureInfo.InvariantCulture);
        info.cpumaxf = info.cpuminf = Device.ProcessorMegahertz ?? "None";
        (info.udid, info.mac_address, info.imei, info.nation) = (Told(1), Told(2), Told(3), Told(4));
        (info.mark2, info.nettype, info.netcode) = (Told(5), Told(6), Told(7));
        foreach (var step in preSteps)
            Send(step);
        preSteps.Clear();

        string Told(int field) => args?.ElementAtOrDefault(field) ?? "None";
    }

    public static void Send(int step)
    {
        if (!inited)
        {
            preSteps.Add(step);
            return;
        }
        if (!AppConst.channel.HasNativeInfos)
            return;
        (cDeviceInfo.op_time, cDeviceInfo.language) = (DateTimeOffset.UtcNow.ToUnixTimeSeconds(), AppConst.lang.ToString());
        Managers.Network?.SendBuryingPoint(step, cDeviceInfo);
    }

    /// <summary>Returns this machine's last address of that family; null if it doesn't support IPv6.</summary>
    public static string? GetIP(ADDRESSFAM family)
    {
        if (family == ADDRESSFAM.IPv6 && !Socket.OSSupportsIPv6)
            return null;
        var wanted = family == ADDRESSFAM.IPv4 ? AddressFamily.InterNetwork : AddressFamily.InterNetworkV6;
        var last = "";
        foreach (var known in NetworkInterface.GetAllNetworkInterfaces().SelectMany(static n => n.GetIPProperties().UnicastAddresses))
        {
            if (known.Address.AddressFamily != wanted)
                continue;
            last = known.Address.ToString();
            if (family == ADDRESSFAM.IPv4)
                Log.Info("啊" + last);
        }
        return last;
    }
}

/// <summary>Asks the host for permissions that the player has to grant.</summary>
public static class AndroidGetPermission
{
    public const string ACCESS_COARSE_LOCATION = "android.permission.ACCESS_COARSE_LOCATION";
    public const string ACCESS_FINE_LOCATION = "android.permission.ACCESS_FINE_LOCATION";
    public const string SEND_SMS = "android.permission.SEND_SMS";
    public const string READ_EXTERNAL_STORAGE = "android.permission.READ_EXTERNAL_STORAGE";
    public const string WRITE_EXTERNAL_STORAGE = "android.permission.WRITE_EXTERNAL_STORAGE";
    public const string READ_PHONE_STATE = "android.permission.READ_PHONE_STATE";

    public static void GetPermissions(string[] permissions, Action<string>? granted, Action<string>? denied)
    {
        BuryingPoint.Send(1025);
        foreach (var permission in permissions)
            NativeHost.RequestPermission(permission, name =>
            {
                BuryingPoint.Send(1002);
                granted?.Invoke(name);
            }, name =>
            {
                BuryingPoint.Send(1026);
                denied?.Invoke(name);
            });
    }
}
