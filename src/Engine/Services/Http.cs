namespace Quillmark.Engine;

using System.Net;
using System.Text;

/// <summary>
/// An HTTP request. Its result arrives between frames on the main thread, never in the frame in which the request was made.
/// </summary>
public sealed class HttpRequest : Request
{
    readonly CancellationTokenSource cancel = new();
    long received;
    long expected = -1;

    internal HttpRequest(string url) => Url = url;

    public string Url { get; }

    /// <summary>Null on success; else the reason, such as "404 Not Found".</summary>
    public string? Error { get; private set; }

    public int Status { get; private set; }
    public byte[] Bytes { get; private set; } = [];
    public string Text => Encoding.UTF8.GetString(Bytes).TrimStart('\uFEFF');
    public bool IsReleased { get; private set; }

    /// <summary>Bytes that have arrived so far.</summary>
    public long Received => Interlocked.Read(ref received);

    /// <summary>From 0 to 1; without a known length it approaches 1 with every byte.</summary>
    public float Progress
    {
        get
        {
            var now = Received;
            if (IsDone)
                return 1f;
            return expected > 0 ? Math.Min(1f, (float)now / expected) : now / (now + 1_000_000f);
        }
    }

    /// <summary>Cancels the request, which then never counts as done.</summary>
    public void Release()
    {
        IsReleased = true;
        cancel.Cancel();
        Bytes = [];
    }

    internal void Begin(Func<CancellationToken, Task<HttpResponseMessage>> send)
    {
        var work = Task.Run(() => Fetch(send));
        Pending.Add(work, () =>
        {
            if (IsReleased)
                return;
            if (work.IsCompletedSuccessfully)
                (Status, Error, Bytes) = work.Result;
            else
                Error = work.Exception?.GetBaseException().Message ?? "cancelled";
            Complete();
        });
    }

    async Task<(int, string?, byte[])> Fetch(Func<CancellationToken, Task<HttpResponseMessage>> send)
    {
        using var answer = await send(cancel.Token).ConfigureAwait(false);
        expected = answer.Content.Headers.ContentLength ?? -1;
        if (expected > Http.LargestAnswer)
            throw new HttpRequestException("the answer is too large");
        await using var stream = await answer.Content.ReadAsStreamAsync(cancel.Token).ConfigureAwait(false);
        using var bytes = new MemoryStream();
        var buffer = new byte[65536];
        for (int count; (count = await stream.ReadAsync(buffer, cancel.Token).ConfigureAwait(false)) > 0;)
        {
            bytes.Write(buffer, 0, count);
            if (Interlocked.Add(ref received, count) > Http.LargestAnswer)
                throw new HttpRequestException("the answer is too large");
        }
        var status = (int)answer.StatusCode;
        var reason = string.IsNullOrEmpty(answer.ReasonPhrase) ? answer.StatusCode.ToString() : answer.ReasonPhrase;
        return (status, status >= 400 ? $"{status} {reason}" : null, bytes.ToArray());
    }
}

/// <summary>HTTP for the game. Local services register here, so that the same addresses reach them without a network.</summary>
public static class Http
{
    public const long LargestAnswer = 1L << 30;

    static readonly Dictionary<string, int> localPorts = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>A proxy that the system names can't reach the services on the player's own machine.</summary>
    static readonly HttpClient client = NewClient(usesProxy: true), clientOfThisMachine = NewClient(usesProxy: false);

    static Http() => World.OnReset(static () =>
    {
        Transport = Send;
        lock (localPorts)
            localPorts.Clear();
    });

    /// <summary>Sends a message and returns the answer; tests replace it.</summary>
    public static Func<HttpRequestMessage, CancellationToken, Task<HttpResponseMessage>> Transport { get; set; } = Send;

    /// <summary>Sends requests to "host:port" to this port of the player's machine instead.</summary>
    public static void Redirect(string hostAndPort, int localPort)
    {
        lock (localPorts)
            localPorts[hostAndPort] = localPort;
    }

    public static HttpRequest Get(string url) => Start(url, () => new HttpRequestMessage(HttpMethod.Get, url));

    /// <summary>A form with its fields in the given order, as UTF-8.</summary>
    public static HttpRequest Post(string url, IEnumerable<KeyValuePair<string, string>> fields)
    {
        var form = fields.ToArray();
        return Start(url, () => new HttpRequestMessage(HttpMethod.Post, url) { Content = new FormUrlEncodedContent(form) });
    }

    /// <summary>
    /// Reads a file of this machine as if it were an answer: a missing one is "404 Not Found". The path must not come from outside.
    /// </summary>
    public static HttpRequest ReadFile(string path)
    {
        var request = new HttpRequest(path);
        request.Begin(async cancel => File.Exists(path)
            ? new HttpResponseMessage { Content = new ByteArrayContent(await File.ReadAllBytesAsync(path, cancel).ConfigureAwait(false)) }
            : new HttpResponseMessage(HttpStatusCode.NotFound));
        return request;
    }

    static HttpRequest Start(string url, Func<HttpRequestMessage> message)
    {
        var request = new HttpRequest(url);
        request.Begin(cancel => Uri.TryCreate(url, UriKind.Absolute, out var uri) && uri.Scheme is ("http" or "https")
            ? Transport(message(), cancel)
            : throw new HttpRequestException($"\"{url}\" is no http or https address"));
        return request;
    }

    static Task<HttpResponseMessage> Send(HttpRequestMessage message, CancellationToken cancel)
    {
        var uri = message.RequestUri!;
        lock (localPorts)
            if (localPorts.TryGetValue($"{uri.Host}:{uri.Port}", out var port))
                message.RequestUri = uri = new UriBuilder(uri) { Scheme = "http", Host = IPAddress.Loopback.ToString(), Port = port }.Uri;
        return (uri.IsLoopback ? clientOfThisMachine : client).SendAsync(message, HttpCompletionOption.ResponseHeadersRead, cancel);
    }

    static HttpClient NewClient(bool usesProxy) => new(new SocketsHttpHandler { MaxAutomaticRedirections = 5, UseProxy = usesProxy })
    {
        Timeout = Timeout.InfiniteTimeSpan,
    };
}
