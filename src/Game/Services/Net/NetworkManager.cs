namespace Quillmark;

using System.Collections;
using System.Net.NetworkInformation;

/// <summary>
/// Holds the connection to the game server, whose messages reach the scripts once a frame, and sends requests to the other services.
/// </summary>
public sealed class NetworkManager : Manager
{
    const float Patience = 5f;
    const int MostTimeOuts = 3;

    public string uid = "0";

    MySocketClient? client;
    int lmTimeOutCount, diTimeOutCount;
    string introduction_token = "", introduction_account = "", introduction_pswd = "";

    // The scripts' module "Network"

    public void OnInit() => Scripts.Tell("Network.Start");

    public void Unload() => Scripts.Tell("Network.Unload");

    public object?[]? CallMethod(string func, params object?[] args) => Util.CallMethod("Network", func, args);

    // The game server

    public bool IsConnected => client is { IsConnected: true };

    public void SendConnect()
    {
        if (client != null)
            return;
        client = new MySocketClient();
        client.Connect(AppConst.SocketAddressGame, AppConst.SocketPortGame);
    }

    public void CloseConnect()
    {
        client?.Close();
        client = null;
    }

    /// <summary>Sends a message. The buffer is a raw script string, with one byte in each character.</summary>
    public void SendSocketMessage(int type, string buffer = "")
    {
        Log.Info("C2S type = " + type);
        if (client != null)
            client.Send(type, ScriptBytes.ToBytes(buffer));
        else
            Log.Error("send when client null!");
    }

    /// <summary>Scripts may call it; nothing happens in this edition.</summary>
    public void AddEvent(int type, ByteBuffer? data) { }

    protected override void OnFrame()
    {
        while (client?.Receive() is { } message)
        {
            Log.Info("S2C type = " + message.type);
            if (message.type is Protocal.SERVER_DISCONNECTED or Protocal.CLIENT_ERROR)
                CloseConnect();
            facade.SendMessageCommand(NotiConst.DISPATCH_MESSAGE, message);
        }
    }

    protected override void OnQuit() => CloseConnect();

    protected override void OnDestroyed()
    {
        CloseConnect();
        Log.Info("~NetworkManager was destroy");
    }

    // Resource versions, for the start

    public void GetResList(int recentversion) => gameManager?.LoadVersionFileAndGetStartToResVersion(recentversion);

    /// <summary>Repeats the check for new resources.</summary>
    public void GetResList()
    {
        BuryingPoint.Send(100201);
        gameManager?.CheckResVersion();
    }

    public void OpenAppStore() { }

    // Server list

    public void StartLoginManager()
    {
        (string, object)[] fields = [("thirdpartyid", AppConst.channel.ThirdPartyId), ("version", AppConst.channel.Version), ("uid", uid)];
        StartRoutine(FormRequest.Post(AppConst.LOGIN_ADDRESS, fields, Patience, () =>
        {
            if (IsLast(ref lmTimeOutCount))
                ShowBox("", 13, StartLoginManager);
            else
                StartLoginManager();
        }, _ => ShowBox(LocalizationManager.Get(14), NetworkInterface.GetIsNetworkAvailable() ? 23 : 24, StartLoginManager),
            ReceiveServerList));
    }

    void ReceiveServerList(string text)
    {
        var reply = ReplyJson.Parse(text);
        if (reply?.Int("result") == 0)
            Scripts.Tell("Game.ReceiveServerList", reply.ToString());
        else if (reply?.Int("error") is 5)
            ShowBox(LocalizationManager.Get(19), 20, () => NativeHost.OpenAddress(reply.Text("url") ?? ""));
        else
            ShowBox(LocalizationManager.Get(14), reply?.Int("error") is >= 1 and <= 4 and var error ? 14 + error : 21, StartLoginManager);
    }

    // Telemetry, the player's place, introduction

    public void SendBuryingPoint(int step, CDeviceInfo info)
    {
        StartRoutine(FormRequest.Post(AppConst.BuryingPoint_ADDRESS, info.Fields(step), 10f,
            static () => Log.Error("send burying time out!"), error =>
            {
                // The service may answer with nothing.
                if (error == FormRequest.NoAnswer)
                    Finish("");
                else
                    Log.Error("send burying error:" + error);
            }, Finish));

        void Finish(string answer) => Log.Info($"BuryingPoint {step} finished!");
    }

    /// <summary>Asks where the player is, if the build names a service for that. The scripts get an answer in any case.</summary>
    public void GetIPInfo() => StartRoutine(DoGetIPInfo());

    public IEnumerator DoGetIPInfo()
    {
        if (AppConst.IPInfoAddress is { Length: > 0 } address)
            return FormRequest.Wait(Http.Get(address), Patience, static () => Fail("get ip info time out!"),
                static error => Fail("get ip info error:" + error), static text => Scripts.Tell("Game.ReceiveIPInfo", text));
        Scripts.Tell("Game.ReceiveIPInfo");
        return Array.Empty<object>().GetEnumerator();

        static void Fail(string problem)
        {
            Log.Error(problem);
            Scripts.Tell("Game.ReceiveIPInfo");
        }
    }

    public void SetIntroduction(string token, string account, string pswd)
    {
        (introduction_token, introduction_account, introduction_pswd) = (token, account, pswd);
        StartDoIntroduction();
    }

    public void StartDoIntroduction()
    {
        (string, object)[] fields = [("osdkTicket", introduction_token), ("account", introduction_account), ("pswd", introduction_pswd)];
        StartRoutine(FormRequest.Post(AppConst.KorvaneIntroduction_ADDRESS, fields, Patience, () =>
        {
            LoadingManager.Instance?.CancelWaitServerBreak();
            if (IsLast(ref diTimeOutCount))
                Tell(5);
            else
                StartDoIntroduction();
        }, static _ => Tell(6), static text =>
        {
            Log.Info(text);
            Tell(ReplyJson.Parse(text)?.Int("result") ?? 6);
        }));

        static void Tell(int result) => Scripts.Tell("Game.ReceiverIntroductionDo", result);
    }

    /// <summary>Counts a timeout. Returns true when it is time to tell the player, and then begins to count anew.</summary>
    static bool IsLast(ref int timeOuts) => (timeOuts = (timeOuts + 1) % MostTimeOuts) == 0;

    static void ShowBox(string title, int text, Action onClose)
    {
        if (GeneralPopUpPanel.Instance is not { } box)
            return;
        // The wait for the server is over: the player must be able to touch the box.
        LoadingManager.Instance?.CancelWaitServerBreak();
        box.Interrupt();
        box.RegisterClickEvent(onClose);
        box.PopUpSingleBtnMessageBox(title, LocalizationManager.Get(text));
    }
}
