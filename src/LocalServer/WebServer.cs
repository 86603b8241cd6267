namespace Quillmark.LocalServer;

using System.Net;
using System.Net.Sockets;
using System.Text;

/// <summary>A small HTTP server for this machine only. If the answer is null, it sends "404 Not Found".</summary>
public sealed class WebServer : IDisposable
{
    const int LargestForm = 1 << 16;

    readonly HttpListener listener;
    readonly Func<string, string, Dictionary<string, string>, byte[]?> answer;

    public WebServer(Func<string, string, Dictionary<string, string>, byte[]?> answer)
    {
        this.answer = answer;
        (listener, Port) = Listen();
        _ = Serve();
    }

    public int Port { get; }

    public static byte[] Text(string text) => Encoding.UTF8.GetBytes(text);

    public void Dispose() => listener.Close();

    static (HttpListener, int) Listen()
    {
        for (var tries = 0; ; tries++)
        {
            using var probe = new TcpListener(IPAddress.Loopback, 0);
            probe.Start();
            var port = ((IPEndPoint)probe.LocalEndpoint).Port;
            probe.Stop();
            var listener = new HttpListener();
            listener.Prefixes.Add($"http://127.0.0.1:{port}/");
            try
            {
                listener.Start();
                return (listener, port);
            }
            // Another program has taken the port in between.
            catch (HttpListenerException) when (tries < 10)
            {
                listener.Close();
            }
        }
    }

    async Task Serve()
    {
        while (listener.IsListening)
            try
            {
                var context = await listener.GetContextAsync().ConfigureAwait(false);
                _ = Task.Run(() => Answer(context));
            }
            catch (Exception e) when (e is HttpListenerException or ObjectDisposedException)
            {
                return;
            }
    }

    /// <summary>Answers a request. A caller who neither sends nor reads blocks no thread, as the game needs them.</summary>
    async Task Answer(HttpListenerContext context)
    {
        try
        {
            using var response = context.Response;
            response.StatusCode = 500;
            var form = await ReadForm(context.Request).ConfigureAwait(false);
            var content = answer(context.Request.HttpMethod, context.Request.Url!.AbsolutePath, form);
            // A connection that is kept open may be closed just when the next request leaves.
            response.KeepAlive = false;
            response.StatusCode = content == null ? 404 : 200;
            response.ContentLength64 = content?.Length ?? 0;
            await response.OutputStream.WriteAsync(content).ConfigureAwait(false);
        }
        // The caller hung up, sent no form, or asked for a file that can't be read: other requests go on.
        catch (Exception e)
        {
            Log.Warning($"A request to the local services broke off: {e.Message}");
        }
    }

    static async Task<Dictionary<string, string>> ReadForm(HttpListenerRequest request)
    {
        var form = new Dictionary<string, string>();
        if (!request.HasEntityBody)
            return form;
        var buffer = new byte[LargestForm];
        var length = await request.InputStream.ReadAtLeastAsync(buffer, LargestForm, throwOnEndOfStream: false).ConfigureAwait(false);
        foreach (var field in Encoding.UTF8.GetString(buffer, 0, length).Split('&'))
            if (field.Split('=', 2) is [var name, var value])
                form[WebUtility.UrlDecode(name)] = WebUtility.UrlDecode(value);
        return form;
    }
}
