namespace Quillmark.Engine.Tests;

using System.Net;
using System.Net.Sockets;
using System.Text;

public sealed class HttpTests : IDisposable
{
    public HttpTests() => World.Reset();

    public void Dispose() => World.Reset();

    static void Finish(HttpRequest request)
    {
        Assert.False(request.IsDone);
        for (var i = 0; i < 20000 && !request.IsDone; i++)
        {
            Thread.Sleep(1);
            World.Frame();
        }
        Assert.True(request.IsDone);
    }

    [Fact]
    public void Local_services_answer_under_their_public_names_whatever_proxy_there_is()
    {
        HttpClient.DefaultProxy = new WebProxy("http://127.0.0.1:9");
        using var free = new TcpListener(IPAddress.Loopback, 0);
        free.Start();
        var port = ((IPEndPoint)free.LocalEndpoint).Port;
        free.Stop();
        using var listener = new HttpListener();
        listener.Prefixes.Add($"http://127.0.0.1:{port}/");
        listener.Start();
        _ = Task.Run(async () =>
        {
            while (listener.IsListening)
            {
                var context = await listener.GetContextAsync();
                var body = await new StreamReader(context.Request.InputStream).ReadToEndAsync();
                context.Response.StatusCode = context.Request.Url!.AbsolutePath == "/no" ? 404 : 200;
                await context.Response.OutputStream.WriteAsync(Encoding.UTF8.GetBytes($"{context.Request.HttpMethod} {body}"));
                context.Response.Close();
            }
        });
        Http.Redirect("game.example:10051", port);

        var post = Http.Post("http://game.example:10051/ResVersion", [new("b", "1 2"), new("a", "ü")]);
        Finish(post);
        Assert.Equal((null, "POST b=1+2&a=%C3%BC", 1f), (post.Error, post.Text, post.Progress));
        var missing = Http.Get("http://game.example:10051/no");
        Finish(missing);
        Assert.Equal("404 Not Found", missing.Error);
    }

    [Fact]
    public void Only_http_addresses_are_requested_and_failures_have_a_text()
    {
        var file = Http.Get("file:///etc/passwd");
        Finish(file);
        Assert.Contains("no http", file.Error);
        Http.Transport = (_, _) => Task.FromException<HttpResponseMessage>(new HttpRequestException("cable cut"));
        var broken = Http.Get("http://anywhere/");
        Finish(broken);
        Assert.Equal("cable cut", broken.Error);
    }
}
