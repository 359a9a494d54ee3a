using System.Text.Json;
using Klavern.Career;
using Klavern.Server;

namespace Klavern.Tests;

/// <summary>A server with a data folder of its own, reached like the game reaches it. Its clock stands still: time passes only when a test says so.</summary>
public sealed class ServerFixture : IAsyncDisposable
{
    private readonly List<SignedClient> _clients = [];

    public string DataFolder { get; }
    public LocalServer Server { get; private set; }
    public ServerSettings Settings { get; private set; }

    public ServerFixture(DevelopmentSettings? development = null, string? dataFolder = null)
    {
        DataFolder = dataFolder ?? Directory.CreateTempSubdirectory("klavern-server-").FullName;
        DateTime start = DateTime.UtcNow;
        Settings = new ServerSettings
        {
            ContentFolder = ContentFolder, ControlToken = "control", MachineClock = () => start, Development = development ?? new(),
        };
        Server = LocalServer.Start(DataFolder, Settings);
    }

    public static string ContentFolder { get; } = Simulation.ContentFolder();

    /// <summary>A copy of the rule files in which one text is replaced.</summary>
    public static string ContentWith(string file, string sound, string changed)
    {
        string folder = Directory.CreateTempSubdirectory("klavern-content-").FullName,
            config = Directory.CreateDirectory(Path.Combine(folder, "config")).FullName;
        foreach (string path in Directory.GetFiles(Path.Combine(ContentFolder, "config"))) File.Copy(path, Path.Combine(config, Path.GetFileName(path)));
        string text = File.ReadAllText(Path.Combine(config, file));
        Assert.Contains(sound, text);
        File.WriteAllText(Path.Combine(config, file), text.Replace(sound, changed));
        return folder;
    }

    /// <summary>Signs in and starts a session.</summary>
    public async Task<SignedClient> Join(string? secret = null)
    {
        SignedClient client = await SignedClient.Connect(Server.BaseAddress, secret);
        _clients.Add(client);
        await client.StartSession();
        return client;
    }

    /// <summary>The next start of a game that has kept its hunks.</summary>
    public async Task<SignedClient> Rejoin(SignedClient earlier)
    {
        SignedClient client = await SignedClient.Connect(Server.BaseAddress, earlier.Secret);
        _clients.Add(client);
        foreach (var (id, hunk) in earlier.Hunks) client.Hunks[id] = hunk;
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

    /// <summary>Starts the server anew over the same data, with other rule files or a key when they are given.</summary>
    public async Task Restart(string? contentFolder = null, string? key = null)
    {
        Settings = Settings with { ContentFolder = contentFolder ?? Settings.ContentFolder, PublisherApiKey = key ?? Settings.PublisherApiKey };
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
