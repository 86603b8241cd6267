namespace Quillmark.LocalServer;

using System.Text.Json;

/// <summary>What the services need to know about the game that they serve.</summary>
/// <param name="Folder">Holds the players' progress, accounts and published updates.</param>
/// <param name="HostAndPort">The address at which the game looks for the services.</param>
/// <param name="SigningKey">Signs registrations; the game has the same one.</param>
public sealed record ServiceSettings(string Folder, string HostAndPort, string SigningKey);

/// <summary>
/// All services that a player's own machine needs to play alone: real HTTP and TCP on loopback, on free ports, so that several games can
/// run side by side.
/// </summary>
public sealed class LocalServices : IDisposable
{
    readonly WebServer web;
    readonly GameServer game;

    LocalServices(ServiceSettings settings)
    {
        game = new GameServer(settings.Folder);
        var (updates, accounts) = (new Updates(settings.Folder, $"http://{settings.HostAndPort}"),
            new Accounts(settings.Folder, settings.SigningKey));
        web = new WebServer((method, path, form) => (method, path) switch
        {
            ("POST", "/ResVersion") => WebServer.Text(updates.Answer(form.GetValueOrDefault("resversion", "0"))),
            ("POST", "/mirrowen_login/pc") => WebServer.Text(ServerList()),
            ("POST", "/register/tryRegister") => WebServer.Text(accounts.Register(form)),
            ("POST", "/log/wguide") => WebServer.Text("ok"),
            ("POST", "/kv/introduction") => WebServer.Text("{\"result\":0}"),
            ("GET", _) => updates.Read(path),
            _ => null,
        });
        Http.Redirect(settings.HostAndPort, web.Port);
    }

    public static LocalServices Start(ServiceSettings settings) => new(settings);

    public void Dispose()
    {
        web.Dispose();
        game.Dispose();
    }

    string ServerList() => JsonSerializer.Serialize(new
    {
        result = 0,
        servers = new[] { new { id = 1, name = "Home", host = "127.0.0.1", port = game.Port } },
    });
}
