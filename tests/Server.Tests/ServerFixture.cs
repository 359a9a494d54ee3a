using System.Text.Json;
using Klavern.Server;

namespace Klavern.Tests;

/// <summary>A server with a data folder of its own, reached like the game reaches it.</summary>
public sealed class ServerFixture : IAsyncDisposable
{
    private readonly List<SignedClient> _clients = [];

    public string DataFolder { get; }
    public LocalServer Server { get; private set; }
    public ServerSettings Settings { get; }

    public ServerFixture(DevelopmentSettings? development = null, string? dataFolder = null)
    {
        DataFolder = dataFolder ?? Directory.CreateTempSubdirectory("klavern-server-").FullName;
        Settings = new ServerSettings { ContentFolder = ContentFolder, ControlToken = "control", Development = development ?? new() };
        Server = LocalServer.Start(DataFolder, Settings);
    }

    /// <summary>The content of the repository, found from the test's own folder upwards.</summary>
    public static string ContentFolder
    {
        get
        {
            for (DirectoryInfo? folder = new(AppContext.BaseDirectory); folder is not null; folder = folder.Parent)
                if (File.Exists(Path.Combine(folder.FullName, "Klavern.slnx"))) return Path.Combine(folder.FullName, "content");
            throw new DirectoryNotFoundException("The tests run outside the repository.");
        }
    }

    /// <summary>Signs in and starts a session.</summary>
    public async Task<SignedClient> Join(string? secret = null)
    {
        SignedClient client = await SignedClient.Connect(Server.BaseAddress, secret);
        _clients.Add(client);
        await client.StartSession();
        return client;
    }

    /// <summary>All players' documents as text, to see whether anything changed.</summary>
    public string Files() => string.Concat(Directory.GetFiles(Path.Combine(DataFolder, "players"), "*.json").Order().Select(File.ReadAllText));

    /// <summary>Changes the development settings while the server runs, as the game's own tools do.</summary>
    public async Task Change(DevelopmentSettings settings)
    {
        using var http = LocalServer.NewClient();
        http.DefaultRequestHeaders.Add("x-control-token", Settings.ControlToken);
        string text = JsonSerializer.Serialize(settings, JsonSerializerOptions.Web);
        (await http.PostAsync(new Uri(Server.BaseAddress, "control/settings"), new StringContent(text))).EnsureSuccessStatusCode();
    }

    public async Task Restart()
    {
        await Server.StopAsync();
        await Server.DisposeAsync();
        Server = LocalServer.Start(DataFolder, Settings);
    }

    public async ValueTask DisposeAsync()
    {
        foreach (SignedClient client in _clients) client.Dispose();
        await Server.StopAsync();
        await Server.DisposeAsync();
        Directory.Delete(DataFolder, recursive: true);
    }
}
