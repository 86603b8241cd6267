namespace Quillmark;

/// <summary>Names of the messages on the bus.</summary>
public static class NotiConst
{
    public const string START_UP = "StartUp";
    public const string DISPATCH_MESSAGE = "DispatchMessage";
    public const string APP_QUIT = "ApplicationQuit";
    public const string APP_RESTART = "ApplicationReStart";
    public const string APP_PAUSE = "OnApplicationPause";

    public const string UPDATE_MESSAGE = "UpdateMessage";
    public const string UPDATE_EXTRACT = "UpdateExtract";
    public const string UPDATE_DOWNLOAD = "UpdateDownload";
    public const string UPDATE_PROGRESS = "UpdateProgress";

    // Sent by the start to the update screen.
    public const string PopUpMessageBox = "PopUpMessageBox";
    public const string ChangeStateLabel = "ChangeStateLabel";
    public const string ChangeProgressBarValue = "ChangeProgressBarValue";
    public const string ProgressBarSetActive = "ProgressBarSetActive";
    public const string ChangeProgressBar2Circle = "ChangeProgressBar2Circle";
    public const string ChangeProgressBarLabel = "ChangeProgressBarLabel";
    public const string ChangeSpeedLabel = "ChangeSpeedLabel";
    public const string ChangeNameLabel = "ChangeNameLabel";
    public const string ChangeTipShowState = "ChangeTipShowState";
}

/// <summary>Body of "PopUpMessageBox": the box's text, and what happens when it is closed.</summary>
public sealed record MessageBoxData(string msg, Action? action);
