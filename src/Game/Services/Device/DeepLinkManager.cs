using Klavern.Engine;
using Klavern.PublisherSdk;

namespace Klavern;

/// <summary>Deep links of the publisher's scheme lead to the game's screens: "vantorel://com.brackwell.klavernturf/goto?screen=Screen_OnlineHome".</summary>
[KeptAcrossTests]
public static class DeepLinkManager
{
    public const string ROUTE_GOTO = "goto";

    private static readonly List<(string Route, Action<IReadOnlyDictionary<string, string>> Action)> Routes = [];
    private static Component? _holder;
    private static VtDeepLink? _held;

    static DeepLinkManager()
    {
        Links.OwnScheme = VantorelSDK.LinkScheme;
        Links.OwnLinkOpened += static link =>
        {
            Listen();
            VantorelSDK.Instance.OpenURL(link.OriginalString);
        };
        Listen();
    }

    /// <summary>Registers a handler for the rest of the run. It gets the values of every link whose route contains the word.</summary>
    public static void RegisterRoute(string route, Action<IReadOnlyDictionary<string, string>> action) => Routes.Add((route, action));

    /// <summary>The values of the latest link, if it has that route.</summary>
    public static IReadOnlyDictionary<string, string>? RouteData(string route) =>
        VantorelSDK.LatestDeepLink is { } link && Leads(link, route) ? link.Props : null;

    /// <summary>Holds all links back until the condition is true; then the latest of them is followed.</summary>
    public static void HoldUntil(Component holder, Func<bool> condition)
    {
        Listen();
        (_holder, _held) = (holder, null);
        holder.StartRoutine(Release());

        IEnumerator<Wait?> Release()
        {
            yield return Wait.Until(condition);
            _holder = null;
            if (_held is { } link) Follow(link);
        }
    }

    /// <summary>Subscribes to the SDK's links: never twice, and again where the SDK began anew, as in tests.</summary>
    private static void Listen()
    {
        VantorelSDK.OnVtDeepLink -= Follow;
        VantorelSDK.OnVtDeepLink += Follow;
    }

    /// <summary>
    /// Whether a link may leave the present screen. A film or a payment ends in the screen that began it, which must still stand then. A race goes on, with its
    /// horses at the gate and its replay; a lesson goes on when its speech is closed. What locked the input has yet to free it.
    /// </summary>
    private static bool MayInterrupt =>
        !SystemLayer.HasView && !PopupLoader.IsCloseAwaited && !RacetrackManager.IsEntryLoading &&
        !(UIManager.Exists && (UIManager.Instance.IsInputLocked || UIManager.Instance.CurrentScreen.IsUnderWay));

    private static void Follow(VtDeepLink link)
    {
        if (!MayInterrupt && _holder is not { IsAlive: true }) HoldUntil(VantorelSDK.Instance, static () => MayInterrupt && !PopupLoader.AnyPopupsShown);
        if (_holder is { IsAlive: true }) _held = link;
        else foreach (var (_, action) in Routes.FindAll(entry => Leads(link, entry.Route))) action(link.Props);
    }

    private static bool Leads(VtDeepLink link, string route) => link.Route.Contains(route, StringComparison.Ordinal);
}
