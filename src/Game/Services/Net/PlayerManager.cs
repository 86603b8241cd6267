namespace Quillmark;

/// <summary>Registers new accounts for the scripts' login screen.</summary>
public sealed class PlayerManager : Manager
{
    /// <summary>Shared with the registration service: 25 letters, a setting of the build. Without one, a key for development.</summary>
    [ScriptHidden] public static string SigningKey => AppConst.BuildSetting("QUILLMARK_SIGNING_KEY", "developmentkeydevelopment");

    public void RegisterAccount(string account, string password)
    {
        var sign = GetMd5Str($"uid={account}&password={password}&key={SigningKey}");
        StartRoutine(FormRequest.Post(AppConst.REGISTER_ADDRESS, [("uid", account), ("password", password), ("sign", sign)], 5f,
            static () => Fail("注册失败", "prefab_value_1744"), static _ => Fail("注册未响应", "prefab_value_1743"), text =>
            {
                Log.Info(text);
                var reply = ReplyJson.Parse(text);
                if (reply?.Int("result") == 0)
                {
                    Log.Info("注册成功");
                    Scripts.Tell("LoginPanelComponent.ReceiveRegisterSuccess", account, password);
                }
                else if (reply?.Text("error") is { } error)
                    Scripts.Tell("LoginPanelComponent.ErrorMessage", error);
                else
                    Fail("注册未响应", "prefab_value_1743");
            }));

        static void Fail(string log, string key)
        {
            Log.Error(log);
            Scripts.AskAll("LoginPanelComponent.ErrorMessage", Scripts.AskAll("LocalizationLabel", key));
        }
    }

    public static string GetMd5Str(string text) => Util.md5(text);
}
