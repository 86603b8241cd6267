namespace Quillmark;

/// <summary>
/// Carries out one update: downloads its list, then every file that is missing or different here, and unpacks the archives among them.
/// Files that have arrived stay, so that an update that broke off goes on where it was.
/// </summary>
public sealed class FileUpdateMgr : IDisposable
{
    const int MostTries = 3;

    public sealed record UpdateFileInfo(string path, float length, string md5)
    {
        /// <summary>Returns the file's address below another one. A "#", "%" or "?" in its name is escaped.</summary>
        public string AddressBelow(string url) => url + Uri.EscapeDataString(path).Replace("%2F", "/");
    }

    readonly Queue<UpdateFileInfo> updateList = new();
    string url = "";
    string expectedListMD5 = "";
    byte[] fileInfoBytes = [];
    int tries;
    Action<float> checkFinishHandler;
    Action<string, int> errorHandler;
    Action decompressHandler;
    Action finishHandler;

    public float progress { get; private set; }
    public float finishedFileSize { get; private set; }
    public float totalFileSize { get; private set; }
    public HttpRequest? www { get; private set; }
    public UnpackPass Unpacking { get; } = new();
    public bool needUpdate => updateList.Count > 0;

    /// <summary>Downloads and checks the list, and then reports how many bytes are to come.</summary>
    public void Init(string paramUrl, string configFileMD5, Action<float> checkFinish, Action<string, int> failed)
    {
        (url, expectedListMD5, checkFinishHandler, errorHandler) = (paramUrl, configFileMD5, checkFinish, failed);
        Log.Info("paramUrl = " + paramUrl);
        BuryingPoint.Send(1016);
        BuryingPoint.Send(1021);
        www = WWWLoader.Instance.Startload((url + AssetBundleUtility.fileName).Replace(" ", ""), ReceiveList,
            (error, _) => RefuseList(error));
    }

    /// <summary>Compares with a store that came with the application.</summary>
    public void Init_OnlyForTest(Action<float> checkFinish) =>
        Init($"{AssetBundleUtility.GetStreamingFileFolder()}/{AssetBundleUtility.fileFolderName}/", "", checkFinish,
            static (error, _) => Log.Error(error));

    public void StartUpdate(Action decompress, Action finished)
    {
        BuryingPoint.Send(1017);
        (decompressHandler, finishHandler) = (decompress, finished);
        if (needUpdate)
        {
            BuryingPoint.Send(101705);
            progress = 0f;
            DownloadFile();
            return;
        }
        progress = 1f;
        decompressHandler();
    }

    /// <summary>Returns how many bytes of the current file have arrived.</summary>
    public float GetExtraDownloadingSize() =>
        updateList.TryPeek(out var file) && www is { IsReleased: false } ? www.Progress * file.length : 0f;

    public string GetRecentProgressFileName() => updateList.TryPeek(out var file) ? file.path : "";

    /// <summary>Unpacks the archives. Runs on the unpacking thread.</summary>
    public void DoDecompressFile() => Unpacking.Run(StagedUpdate.Folder);

    /// <summary>Ends the update after the unpacking. Only a whole update replaces the old version.</summary>
    public void Finish(int version, int packagedVersion)
    {
        if (Unpacking.Failure != null || !StagedUpdate.Finish(fileInfoBytes, version, packagedVersion))
            errorHandler("Finish Downloading whole files " + (Unpacking.Failure ?? "The update can't be stored"), WWWLoader.FileFailure);
        else
            finishHandler();
    }

    /// <summary>Cancels the current download.</summary>
    public void Dispose() => www?.Release();

    void ReceiveList(HttpRequest request)
    {
        fileInfoBytes = request.Bytes;
        if (expectedListMD5 != "" && !expectedListMD5.Equals(AssetBundleUtility.GetMd5(fileInfoBytes), StringComparison.OrdinalIgnoreCase))
        {
            RefuseList("MD5 CheckFailed");
            return;
        }
        var list = FileList.Parse(request.Text);
        // A web page that comes instead must not pass for an update without files: the version would count as installed.
        if (list.Count == 0 && !string.IsNullOrWhiteSpace(request.Text))
        {
            RefuseList("This is no list of files");
            return;
        }
        BuryingPoint.Send(1023);
        if (!StagedUpdate.Keep(path => list.TryGetValue(path, out var file) && IsHere(StagedUpdate.Folder, file)))
        {
            errorHandler("What is left of an earlier update can't be deleted", WWWLoader.FileFailure);
            return;
        }
        foreach (var file in list.Values)
            if (!IsStored(file) && !IsHere(StagedUpdate.Folder, file))
                updateList.Enqueue(file);
        if (Directory.Exists(AssetBundleUtility.FileFolder))
            BuryingPoint.Send(101704);
        (finishedFileSize, totalFileSize) = (0f, updateList.Sum(static f => f.length));
        checkFinishHandler(totalFileSize);
    }

    /// <summary>
    /// Whether the store has the file, and keeps it: what an older application left beside this one's own files is deleted when the update
    /// moves in.
    /// </summary>
    static bool IsStored(UpdateFileInfo file) => IsHere(AssetBundleUtility.FileFolder, file)
        && !(AssetBundleMgr.StreamingFirst && File.Exists($"{AssetBundleUtility.GetStreamingFileFolder()}/{file.path}"));

    static bool IsHere(string folder, UpdateFileInfo file) =>
        StorePath.Resolve(folder, file.path) is { } path && File.Exists(path) && AssetBundleUtility.GetMd5(path) == file.md5;

    void RefuseList(string error)
    {
        BuryingPoint.Send(1022);
        errorHandler(error, WWWLoader.NetworkFailure);
    }

    void DownloadFile()
    {
        www?.Release();
        if (!updateList.TryPeek(out var file))
        {
            BuryingPoint.Send(101706);
            progress = 1f;
            decompressHandler();
            return;
        }
        www = WWWLoader.Instance.Startload(file.AddressBelow(url), request => ReceiveFile(file, request.Bytes), errorHandler);
    }

    /// <summary>Checks a file before it replaces anything: the player keeps the old file or has the new one.</summary>
    void ReceiveFile(UpdateFileInfo file, byte[] bytes)
    {
        if (AssetBundleUtility.GetMd5(bytes) != file.md5)
        {
            Log.Error("MD5 check Failed redo last download");
            if (++tries < MostTries)
                DownloadFile();
            else
                errorHandler("MD5 CheckFailed", WWWLoader.NetworkFailure);
            return;
        }
        if (!IOManager.WriteResource(StagedUpdate.Folder, file.path, bytes))
        {
            errorHandler("FinishDownloadFile", WWWLoader.FileFailure);
            return;
        }
        tries = 0;
        finishedFileSize += file.length;
        updateList.Dequeue();
        var done = totalFileSize > 0f ? finishedFileSize / totalFileSize : 1f;
        if (needUpdate)
            for (var tenth = 1; tenth <= 9; tenth++)
                if (10f * done >= tenth && tenth > 10f * progress)
                    BuryingPoint.Send(101707 + tenth);
        progress = done;
        DownloadFile();
    }
}
