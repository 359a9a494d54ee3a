using System.Net;

namespace Klavern.PublisherSdk;

/// <summary>A deep link into the game, parsed as it is written: nothing is decoded, and letter case stays.</summary>
public sealed class VtDeepLink
{
    /// <summary>The attribution service's web links carry the game's own link behind this.</summary>
    private const string Wrapper = "adj_deeplink=";

    public VtDeepLink(bool isDeferred, string link)
    {
        if (!isDeferred && link.Split(Wrapper, 2) is [_, var wrapped]) link = WebUtility.UrlDecode(wrapped);
        IsDeferred = isDeferred;
        Scheme = link.TrimStart(':').Split(':')[0];
        Route = link.Split("://", 2) is [_, var rest] ? rest.Split('?')[0] : "";

        var props = new Dictionary<string, string>();
        string query = link.Split('?', 2) is [_, var tail] ? tail.Split('\n')[0] : "";
        foreach (string[] parts in query.Split('&', StringSplitOptions.RemoveEmptyEntries).Select(item => item.Split('=')))
            props[parts[0]] = parts.ElementAtOrDefault(1) ?? "";
        Props = props;
    }

    public string Scheme { get; }

    /// <summary>Host and path together.</summary>
    public string Route { get; }

    /// <summary>The player followed it before the game was installed.</summary>
    public bool IsDeferred { get; }
    public IReadOnlyDictionary<string, string> Props { get; }
}
