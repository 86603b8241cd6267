namespace Quillmark;

/// <summary>
/// Knows which version of the resources the store holds and which one came with the application, and installs the packaged files when
/// they are to be copied.
/// </summary>
public sealed class FileLocalMgr
{
    Action decompressHandler;
    Action<int> handler;
    Action<string, int> errorHandler;
    byte[] fileInfoBytes = [];
    string[] lines = [];
    int index;

    public string movingFileName { get; private set; } = "";
    public float progress { get; private set; }
    public int recentVersionNum { get; private set; }

    /// <summary>Version of the packaged resources; at least 1.</summary>
    public int targetVersionNum { get; private set; } = 1;

    public UnpackPass Unpacking { get; private set; } = new();

    public void GetVersionNum(Action done)
    {
        IOManager.ReadFileFromStreamingAssetsPath(AssetBundleUtility.versionFileName,
            request => Finish(AssetBundleUtility.ParseVersion(request.Text)), (_, _) => Finish(1));

        void Finish(int packaged)
        {
            targetVersionNum = Math.Max(1, packaged);
            StagedUpdate.MoveIn(targetVersionNum);
            SafeFile.DeleteLeftovers(AssetBundleUtility.FileFolder, SearchOption.AllDirectories);
            SafeFile.DeleteLeftovers(StagedUpdate.Folder, SearchOption.AllDirectories);
            recentVersionNum = AssetBundleUtility.ReadVersion();
            Log.Info("recentVersionNum = " + recentVersionNum);
            Log.Info("targetVersionNum = " + targetVersionNum);
            AssetBundleMgr.StreamingFirst = recentVersionNum < targetVersionNum;
            done();
        }
    }

    /// <summary>Installs the packaged files, if they are to be copied. Finished is called once, with the version to go on with.</summary>
    public void Init(Action decompress, Action<int> finished, Action<string, int> failed)
    {
        BuryingPoint.Send(100108);
        (decompressHandler, handler, errorHandler) = (decompress, finished, failed);
        if (recentVersionNum >= targetVersionNum)
            handler(recentVersionNum);
        else if (AppConst.dontMoveMode)
            handler(targetVersionNum);
        else
            IOManager.ReadFileFromStreamingAssetsPath(AssetBundleUtility.fileName, Begin, errorHandler);
    }

    /// <summary>Unpacks the archives. Runs on the unpacking thread.</summary>
    public void DoDecompressFile() => Unpacking.Run(AssetBundleUtility.FileFolder);

    /// <summary>Ends the installation after the unpacking. The new version counts only if all of it is there.</summary>
    public void Finish()
    {
        var folder = AssetBundleUtility.FileFolder;
        if (Unpacking.Failure != null || !IOManager.WriteFile($"{folder}/{AssetBundleUtility.fileName}", fileInfoBytes)
            || !IOManager.WriteFile($"{folder}/{AssetBundleUtility.versionFileName}",
                System.Text.Encoding.UTF8.GetBytes(targetVersionNum.ToString())))
            errorHandler("The installation is not complete", WWWLoader.FileFailure);
        else
            handler(targetVersionNum);
    }

    /// <summary>
    /// Empties the store. Its version and its lists go first, so that it claims nothing if this breaks off. Links are deleted, not what
    /// they lead to.
    /// </summary>
    public static void DeleteFileFolder()
    {
        var folder = AssetBundleUtility.FileFolder;
        Try(static () => File.Delete(StagedUpdate.Complete));
        if (Directory.Exists(StagedUpdate.Folder))
            Try(static () => Directory.Delete(StagedUpdate.Folder, recursive: true));
        if (!Directory.Exists(folder))
            return;
        foreach (var name in new[] { AssetBundleUtility.versionFileName, AssetBundleUtility.fileName, AssetBundleUtility.fileNameDLC })
            Try(() => File.Delete($"{folder}/{name}"));
        foreach (var file in Directory.GetFiles(folder))
            Try(() => File.Delete(file));
        foreach (var inner in new DirectoryInfo(folder).GetDirectories())
            Try(() => inner.Delete(recursive: inner.LinkTarget == null));
    }

    static void Try(Action delete) => Util.Try("Something of the store can't be deleted", delete);

    void Begin(HttpRequest request)
    {
        if (request.Text == "")
        {
            handler(recentVersionNum);
            return;
        }
        AppFacade.Instance.SendMessageCommand(NotiConst.ChangeTipShowState, true);
        fileInfoBytes = request.Bytes;
        lines = request.Text.Split('\r', '\n');
        (index, Unpacking) = (0, new UnpackPass());
        CopyNext();
    }

    void CopyNext()
    {
        string? path = null;
        for (; index < lines.Length && path == null; index++)
        {
            progress = (float)index / lines.Length;
            path = FileList.Parse(lines[index]).Keys.FirstOrDefault();
        }
        if (path == null)
        {
            progress = 1f;
            decompressHandler();
            return;
        }
        movingFileName = path[(path.LastIndexOf('/') + 1)..];
        IOManager.ReadFileFromStreamingAssetsPath(path, request =>
        {
            if (IOManager.WriteResource(AssetBundleUtility.FileFolder, path, request.Bytes))
                CopyNext();
            else
                errorHandler(path, WWWLoader.FileFailure);
        }, errorHandler);
    }
}
