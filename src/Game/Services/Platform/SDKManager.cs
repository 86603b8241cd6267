namespace Quillmark;

using System.Globalization;

/// <summary>Calls the host application by name, and takes its messages.</summary>
public sealed class SDKManager : Manager
{
    const char separator = '\u534D';

    /// <summary>Messages for the scripts, such as purchases. They wait until the game has started, also after a restart.</summary>
    static readonly Queue<string[]> forScripts = [];

    static SDKManager() => World.OnReset(forScripts.Clear);

    protected override void OnCreated() => NativeHost.Message += Receive;

    protected override void OnDestroyed() => NativeHost.Message -= Receive;

    protected override void OnFrame() => TellScripts();

    public static void Call(string methodName, string[] args) => NativeHost.Call(methodName, args);

    public static void CustomCall(params string[] args) => Call("CustomCall", args);

    public static void AdEventTrigger(int triggerId, params string[] args) =>
        CustomCall(triggerId.ToString(CultureInfo.InvariantCulture), string.Concat(args.Select(static arg => arg + "|")));

    /// <summary>Handles a message of the host: fields joined by one rare character, the message's name first.</summary>
    public void Receive(string msg)
    {
        var fields = msg.Split(separator);
        switch (fields[0])
        {
            case "GetNativeInfosCallback":
                Main.GetNativeInfosCallback(fields);
                break;
            case "BuryingPoint":
                if (fields.Length > 1 && int.TryParse(fields[1], NumberStyles.Integer, CultureInfo.InvariantCulture, out var step))
                    BuryingPoint.Send(step);
                else
                    Log.Warning("The host sent a telemetry step without a number");
                break;
            default:
                forScripts.Enqueue(fields);
                TellScripts();
                break;
        }
    }

    static void TellScripts()
    {
        while (GameManager.initialize && forScripts.TryDequeue(out var fields))
            Scripts.Tell("SDKManager.Receive", [.. fields]);
    }

    /// <summary>Opens the store's page, if the configured address is a web address.</summary>
    public static void GoStore()
    {
        if (Util.GetTableData("ParamConfig", "AndroidStoreUrl", "strValue") is string address)
            NativeHost.OpenAddress(address);
    }
}
