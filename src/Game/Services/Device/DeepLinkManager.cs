using Klavern.Engine;

namespace Klavern;

/// <summary>Links of the publisher's scheme lead to the game's screens: "vantorel://com.brackwell.klavernturf/goto?screen=Screen_OnlineHome".</summary>
public static class DeepLinkManager
{
    public const string ROUTE_GOTO = "goto";

    private static Uri? _latest;

    static DeepLinkManager()
    {
        Links.OwnScheme = "vantorel";
        Links.OwnLinkOpened += static link => _latest = link;
    }

    /// <summary>For the rest of the run, the handler gets the values of every link whose route holds that word.</summary>
    public static void RegisterRoute(string route, Action<IReadOnlyDictionary<string, string>> action) => Links.OwnLinkOpened += link =>
    {
        if (Leads(link, route)) action(ValuesOf(link));
    };

    /// <summary>The values of the latest link, if it has that route.</summary>
    public static IReadOnlyDictionary<string, string>? RouteData(string route) => _latest != null && Leads(_latest, route) ? ValuesOf(_latest) : null;

    /// <summary>As written in the link: reading it as an address would change its letter case.</summary>
    private static bool Leads(Uri link, string route) => link.OriginalString.Split("://", 2)[^1].Split('?')[0].Contains(route, StringComparison.Ordinal);

    private static Dictionary<string, string> ValuesOf(Uri link)
    {
        var values = new Dictionary<string, string>();
        foreach (string pair in link.Query.TrimStart('?').Split('&', StringSplitOptions.RemoveEmptyEntries))
        {
            string[] halves = pair.Split('=', 2);
            values[Uri.UnescapeDataString(halves[0])] = halves.Length == 2 ? Uri.UnescapeDataString(halves[1]) : "";
        }
        return values;
    }
}
