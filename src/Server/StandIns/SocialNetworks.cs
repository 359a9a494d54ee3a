using System.Text.Json;
using System.Text.Json.Nodes;
using Microsoft.AspNetCore.Http;

namespace Klavern.Server;

/// <summary>
/// Stands in for the social networks: one account of each, which belongs to whoever runs the game on this machine. An account keeps the
/// first player that it was linked to, so it finds his stable again when the device's secret is lost. App events stand in "social.log",
/// posted photos in the folder "album".
/// </summary>
public sealed class SocialNetworks(Installation installation, ServerSettings settings, string dataFolder)
{
    private const string Picture = "pictures/portraits/placeholder.png";
    private static readonly string[] Networks = ["facebook", "google"];

    private readonly Lock _lock = new();
    private readonly CollectorLog _events = new(Path.Combine(dataFolder, "social.log"), "id");

    private sealed record Link(string Identity);

    public async Task Serve(HttpContext context, string path, byte[] body)
    {
        if (path == "login") await Login(context, JsonNode.Parse(body)?["network"]?.GetValue<string>());
        else if (path == "events" && settings.AcceptsPublisherKey(context.Request)) _events.Append([JsonNode.Parse(body)!.AsObject()]);
        else if (!IsGenuine("facebook", context.Request.Headers["x-access-token"])) context.Response.StatusCode = StatusCodes.Status403Forbidden;
        else if (path == "me") await context.Response.WriteAsJsonAsync(Profile());
        else if (path == "me/friends") await context.Response.WriteAsJsonAsync(new { data = Array.Empty<object>() });
        else if (path == "me/photos") await PostPhoto(context, body);
        else context.Response.StatusCode = StatusCodes.Status404NotFound;
    }

    /// <summary>The player behind these logins; an account that has none yet becomes the device's. Null when a token is not ours.</summary>
    public string? PlayerOf(string deviceIdentity, IReadOnlyDictionary<string, string> logins)
    {
        if (!logins.All(login => IsGenuine(login.Key, login.Value))) return null;
        string player = deviceIdentity;
        lock (_lock)
        {
            foreach (string network in Networks.Where(logins.ContainsKey))
                player = KeyFile.LoadOrCreate(Path.Combine(dataFolder, $"account-{network}.json"),
                    (Link read) => read.Identity is { Length: > 0 }, () => new Link(player)).Identity;
        }
        return player;
    }

    /// <summary>Signs the player in at a network. Only the game that started this server may do that: every user of the machine can reach the port.</summary>
    private async Task Login(HttpContext context, string? network)
    {
        if (!settings.AcceptsPublisherKey(context.Request)) context.Response.StatusCode = StatusCodes.Status403Forbidden;
        else if (!Networks.Contains(network)) throw new JsonException("There is no such network.");
        else await context.Response.WriteAsJsonAsync(new { id = IdOf(network!), token = TokenOf(network!), name = Environment.UserName, email = Email });
    }

    /// <summary>Stores a photo in the album, which names its files itself.</summary>
    private async Task PostPhoto(HttpContext context, byte[] body)
    {
        context.Request.Body = new MemoryStream(body);
        IFormCollection form = context.Request.HasFormContentType ? await context.Request.ReadFormAsync() : FormCollection.Empty;
        if (form.Files["image"] is not { } image)
        {
            context.Response.StatusCode = StatusCodes.Status400BadRequest;
            return;
        }
        string name = Path.Combine(Directory.CreateDirectory(Path.Combine(dataFolder, "album")).FullName, Guid.NewGuid().ToString("N"));
        await using (FileStream file = File.Create(name + ".png")) await image.CopyToAsync(file);
        await File.WriteAllTextAsync(name + ".txt", form["message"]);
    }

    /// <summary>The player's account at the network. No age and no gender: this machine knows neither.</summary>
    private object Profile() => new { id = IdOf("facebook"), first_name = Environment.UserName, email = Email, picture = new { data = new { url = Picture } } };

    private static string Email => $"{Environment.UserName}@localhost";

    private bool IsGenuine(string network, string? token) => Networks.Contains(network) && Identities.SameText(TokenOf(network), token ?? "");
    private string IdOf(string network) => Convert.ToHexStringLower(installation.Hash("account", network).AsSpan(0, 8));
    private string TokenOf(string network) => Convert.ToHexStringLower(installation.Hash("login", network));
}
