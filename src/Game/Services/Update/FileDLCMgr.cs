namespace Quillmark;

using UpdateFileInfo = FileUpdateMgr.UpdateFileInfo;

/// <summary>
/// Downloads optional files, one after the other, when the scripts ask for them. One list names the files that the server offers, another
/// one those that are stored here.
/// </summary>
public sealed class FileDLCMgr
{
    const float LongestPause = 30f;
    const int MostMisfits = 3;

    /// <summary>The files that are stored here, and those that the server offers.</summary>
    public OrderedDictionary<string, UpdateFileInfo> localDic = [], dic = [];

    /// <summary>The queued files. The first one is being downloaded.</summary>
    public List<string> downloadList = [];

    string? dlcFilePath;
    string dlcConfigMD5 = "";
    (UpdateFileInfo File, Task<string?> Work)? writing;
    int failures, misfits;
    float pauseUntil;

    static string LocalConfigPath => $"{AssetBundleUtility.FileFolder}/{AssetBundleUtility.fileNameDLC}";

    public bool configOK;
    public HttpRequest? www;

    /// <summary>Bytes that have arrived and bytes that were asked for, since the queue was last empty.</summary>
    public float finishedFileSize, totalFileSize;

    /// <summary>Called for each stored file, with its path below the platform's folder.</summary>
    public Action<string>? objDownloadFunc;

    public void Init(string? paramUrl, string? configFileMD5)
    {
        (dlcFilePath, dlcConfigMD5) = (paramUrl, configFileMD5 ?? "");
        if (File.Exists(LocalConfigPath)
            && Util.Try("What optional files are here can't be read", () => AddLocal(File.ReadAllText(LocalConfigPath))))
            return;
        IOManager.ReadFileFromStreamingAssetsPath(AssetBundleUtility.fileNameDLC, request => AddLocal(request.Text),
            static (error, _) => Log.Error(error));

        void AddLocal(string text)
        {
            foreach (var file in FileList.Parse(text).Values)
                localDic[file.path] = file;
        }
    }

    /// <summary>Downloads the list of offered files, if its address is known.</summary>
    public void DownloadConfig()
    {
        if (string.IsNullOrEmpty(dlcFilePath) || www != null)
            return;
        www = WWWLoader.Instance.Startload(dlcFilePath + AssetBundleUtility.fileNameDLC, request =>
        {
            failures = 0;
            if (dlcConfigMD5 != "" && !dlcConfigMD5.Equals(AssetBundleUtility.GetMd5(request.Bytes), StringComparison.OrdinalIgnoreCase))
                Log.Error("DLC MD5 CheckFailed");
            else
                (configOK, dic) = (true, FileList.Parse(request.Text));
            Release();
        }, ErrorHandler);
    }

    /// <summary>Returns -1 unknown, 0 up to date, 1 downloading, 2 queued, 3 missing here, 4 changed.</summary>
    public int CheckObjectState(string fullName)
    {
        var place = downloadList.IndexOf(fullName);
        if (place >= 0)
            return place == 0 ? 1 : 2;
        var here = localDic.GetValueOrDefault(fullName);
        if (!dic.TryGetValue(fullName, out var there))
            return here == null ? -1 : 0;
        return here == null ? 3 : here.md5 == there.md5 ? 0 : 4;
    }

    public void DownloadObject(string fullName)
    {
        if (CheckObjectState(fullName) is not (3 or 4))
            return;
        downloadList.Add(fullName);
        totalFileSize += dic[fullName].length;
        pauseUntil = 0f;
        DownloadNext();
    }

    public float DownloadObjectSize(string fullName) => CheckObjectState(fullName) is 3 or 4 ? dic[fullName].length : 0f;

    public void DownloadAll()
    {
        foreach (var name in dic.Keys.ToArray())
            DownloadObject(name);
    }

    public float DownloadAllSize() => dic.Keys.Sum(DownloadObjectSize);

    /// <summary>Cancels all downloads. A file that is just being written still counts as stored.</summary>
    public void CancelAll()
    {
        downloadList.Clear();
        (failures, pauseUntil) = (0, 0f);
        Release();
    }

    /// <summary>Waits until the current file is written. If the store is emptied before that, its list names files that are gone.</summary>
    internal void FinishWriting() => writing?.Work.Wait();

    /// <summary>Takes over a written file, and goes on after a pause. Called in every frame.</summary>
    public void Update()
    {
        if (writing is { Work.IsCompleted: true } job)
        {
            writing = null;
            Take(job.File, job.Work.Result);
        }
        if (failures > 0 && www == null && writing == null && Clock.RealTime >= pauseUntil)
            if (configOK)
                DownloadNext();
            else
                DownloadConfig();
    }

    void Take(UpdateFileInfo file, string? error)
    {
        if (error != null)
        {
            Log.Error(error);
            Release();
            Pause();
            return;
        }
        (failures, misfits, localDic[file.path]) = (0, 0, file);
        if (downloadList.Remove(file.path))
            finishedFileSize += file.length;
        try
        {
            objDownloadFunc?.Invoke(file.path[Math.Min(file.path.Length, AssetBundleUtility.PlatformName.Length + 1)..]);
        }
        finally
        {
            // Released only now, so that a file that the listener asks for waits for its turn.
            Release();
            DownloadNext();
        }
    }

    void DownloadNext()
    {
        if (www != null || writing != null || Clock.RealTime < pauseUntil)
            return;
        if (downloadList.Count == 0)
        {
            (finishedFileSize, totalFileSize) = (0f, 0f);
            return;
        }
        if (!dic.TryGetValue(downloadList[0], out var file))
        {
            // A newer list no longer has the file.
            downloadList.RemoveAt(0);
            DownloadNext();
            return;
        }
        www = WWWLoader.Instance.Startload(file.AddressBelow(dlcFilePath!), request =>
        {
            var bytes = request.Bytes;
            if (file.md5.Length == 32 && !file.md5.Equals(AssetBundleUtility.GetMd5(bytes), StringComparison.OrdinalIgnoreCase))
            {
                Refuse(file);
                return;
            }
            var list = FileList.Format(new OrderedDictionary<string, UpdateFileInfo>(localDic) { [file.path] = file }.Values);
            writing = (file, Task.Run(() => Write(file, bytes, list)));
        }, ErrorHandler);
    }

    /// <summary>Gives up a file that keeps differing from the list: it must not hold up the others, and can be asked for again.</summary>
    void Refuse(UpdateFileInfo file)
    {
        Release();
        Log.Error($"{file.path} is not what the list of optional files says");
        if (++misfits < MostMisfits)
        {
            Pause();
            return;
        }
        (failures, misfits) = (0, 0);
        downloadList.Remove(file.path);
        totalFileSize -= file.length;
        DownloadNext();
    }

    /// <summary>Writes a file and the list, and returns the error, if any. On a pool thread, so it uses its arguments only.</summary>
    static string? Write(UpdateFileInfo file, byte[] bytes, string list) =>
        IOManager.WriteFile($"{AssetBundleUtility.FileFolder}/{file.path}", bytes)
        && IOManager.WriteFile(LocalConfigPath, System.Text.Encoding.UTF8.GetBytes(list)) ? null
            : $"WriteDLCFile Exception:{file.path} can't be written";

    public void ErrorHandler(string errorMsg, int errorType)
    {
        Release();
        Log.Error($"get dlc {(configOK ? "file" : "config")} errorMsg = {errorMsg}, errorType = {errorType}");
        Pause();
    }

    /// <summary>Pauses before the next try. The first one comes at once, later ones after longer and longer pauses.</summary>
    void Pause()
    {
        pauseUntil = Clock.RealTime + (failures == 0 ? 0f : MathF.Min(LongestPause, MathF.Pow(2f, failures)));
        failures++;
    }

    void Release()
    {
        www?.Release();
        www = null;
    }
}
