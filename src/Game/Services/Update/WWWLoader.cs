namespace Quillmark;

/// <summary>Watches requests until they are done, or make no progress for too long. Each calls one of its two handlers, once.</summary>
public sealed class WWWLoader : Component
{
    /// <summary>Kinds of failure, which the error handlers tell apart.</summary>
    public const int NetworkFailure = 1, FileFailure = 2;

    const float Patience = 5f;

    static WWWLoader? instance;

    static WWWLoader() => World.OnReset(static () => instance = null);

    public static WWWLoader Instance
    {
        get
        {
            if (instance.Exists())
                return instance;
            var thing = new SceneObject("WWWLoader") { IsPersistent = true };
            return instance = thing.Add<WWWLoader>();
        }
    }

    /// <summary>Starts a download. The request belongs to the caller, who may release it: then no handler is called.</summary>
    public HttpRequest Startload(string downloadUrl, Action<HttpRequest>? callBackHandler, Action<string, int>? errorHandler) =>
        Watch(Http.Get(downloadUrl), callBackHandler, errorHandler);

    public HttpRequest Watch(HttpRequest request, Action<HttpRequest>? callBackHandler, Action<string, int>? errorHandler)
    {
        StartRoutine(Load(request, callBackHandler, errorHandler));
        return request;
    }

    /// <summary>Ends all watching; no handler is called any more.</summary>
    public void Dispose() => StopAllRoutines();

    static System.Collections.IEnumerator Load(HttpRequest request, Action<HttpRequest>? done, Action<string, int>? failed)
    {
        var (idle, last) = (0f, 0f);
        while (!request.IsReleased && !request.IsDone)
        {
            // Read once, as it may grow between two reads.
            var progress = request.Progress;
            idle = progress == last ? idle + Clock.Delta : 0f;
            last = progress;
            if (idle > Patience)
            {
                failed?.Invoke("TimeOut", NetworkFailure);
                yield break;
            }
            yield return null;
        }
        if (request.IsReleased)
            yield break;
        if (request.Error is not { } error)
        {
            done?.Invoke(request);
            yield break;
        }
        Log.Error(request.Url);
        Log.Error(error);
        failed?.Invoke(error, FileFailure);
    }
}
