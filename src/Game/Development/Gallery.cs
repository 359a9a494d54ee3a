/*
 * Maps view names to actions that open popups, toasts, overlays and sheet pages with sample
 * content. Show looks a name up in Messages, then in Parts, and finally among the Popups values.
 * Sheet pages and the screen objects share the _page field, so that opening one destroys the one
 * before. Popups, locks and the loading screen don't pass through that field and are closed by
 * their own calls; the "nothing" entry gathers several of these.
 */
using Klavern.Engine;
using Klavern.Offers;

namespace Klavern;

/// <summary>
/// Views by name, filled as they are in a game, for whoever draws or tests them: the pilot's <c>set show sell-question</c>.
/// Whatever else is a name of a popup opens it without parameters.
/// </summary>
internal static class Gallery
{
    /// <summary>
    /// The values are delegates, so texts, sprites and the manager are looked up when a view is
    /// shown and not when this table is built. The keys also fill the "Messages" list in Pages.
    /// </summary>
    private static readonly Dictionary<string, Action> Messages = new()
    {
        ["notice"] = () => PopupLoader.LoadGenericPop("UHOH", "INVALID_REQUEST", new PopupButtonData("OKAY")),
        ["question"] = () => PopupLoader.LoadGenericPop("CONFIRMATION",
            new LocalizationKey("backButtonExitConfirm", new BkLocHash("gameName", BkLoc.T("gameName"))), [new("YES"), new("NO")]),
        ["choice"] = () => PopupLoader.LoadGenericPop("environment-select-title", "environment-select-message",
            [new("environment-select-qa"), new("environment-select-prerelease"), new("environment-select-live")]),
        ["must-answer"] = () => PopupLoader.LoadGenericPop("ERROR", "startupfailedrestart", new PopupButtonData("TRYAGAIN"), hideCloseButton: true),
        ["toast"] = () => Manager.ShowToaster(new ToasterMessage(BkLoc.T("longMonth3"))),
        ["toast-progress"] = () => Manager.ShowToaster(new ToasterMessage(BkLoc.T("longMonth3"), 2, 3, 3)),
        ["picture"] = () => PopupLoader.LoadImagePop("CONFIRMATION", "socialConnectWarning",
            IconManager.SpriteForTutorialLady() ?? Assets.Load<Sprite>("horse"), new PopupButtonData("OKAY")),
        ["level"] = () => PopupLoader.LoadPopup(Popups.PopupLevelTooLow, new ScreenParams { ["levelRequired"] = 4u }),
        ["award"] = () => PopupLoader.LoadAwardDisplayPop(1200, "gold01", "horseshoes", 25),
        ["event"] = () => PopupLoader.LoadFullScreenInfoPopup(new InterstitialOffer
        {
            EventTitle = "VERSUS RACING",
            DisplayCards = [new() { Title = "TRAINING", Body = "loading14", DeepLink = "" }, new() { Title = "BREEDING", Body = "loading8" }],
        }),
        ["speech"] = () => PopupLoader.ShowTutorialPopup("tut_v3_stable_intro"),
        ["picture-saved"] = () => PopupLoader.LoadCopyPop("SUCCESS!", "lblImagePostSuccess", DataFolder.PathOf("pictures", "2030-01-01-12.00.00.png")),
        ["link-not-opened"] = () => PopupLoader.LoadCopyPop("linkNotOpened", "linkNotOpenedBody", "https://www.example.com/a/very/long/address/of/a/page?with=values"),
        ["waiting"] = () => Manager.SetNetworkInputLock(true, "advance-month", showImmediate: true),
    };

    /// <summary>
    /// Entries that act on the interface itself. Some only undo others: "loaded" hides what
    /// "loading" shows, and "nothing" does not touch the loading screen or the HUD.
    /// </summary>
    private static readonly Dictionary<string, Action> Parts = new()
    {
        ["horse"] = () => ShowPage("Horse"),
        ["pictures"] = () => ShowPage("Pictures"),
        ["portraits"] = () => ShowPage("Portraits"),
        ["small-parts"] = () => ShowPage("SmallParts"),
        ["buttons"] = () => ShowPage("Buttons"),
        ["choices"] = () => ShowPage("Choices"),
        ["surfaces"] = () => ShowPage("Surfaces"),
        ["highlight"] = () => Manager.LockRectTransform(World.Find<TutorialTarget>()?.Rect, showArrows: true),
        ["rain"] = () =>
        {
            // The old page goes first, because the field is about to be overwritten and would no
            // longer lead to it.
            _page?.Destroy();
            _page = Manager.InstantiateScreenObject("UIRainOverlay");
            // Screen objects hang on the screen layer, unlike the sheet pages, which ShowPage puts
            // on the overlay layer.
            _page.SetParent(Manager.LayerScreen);
        },
        ["photo"] = () => Manager.TakeScreenshot(),
        ["popup-button"] = () =>
        {
            _page?.Destroy();
            // The class name doubles as the name of the screen object, so renaming the class
            // changes what is asked for here.
            _page = Manager.InstantiateScreenObject(nameof(Screen_02));
            _page.SetParent(Manager.LayerScreen);
        },
        ["loading"] = () => Manager.ShowLoadingScreen(),
        ["loaded"] = () => Manager.HideLoadingScreen(),
        ["hud"] = () => Manager.LoadHUD(),
        ["nothing"] = () =>
        {
            // Clears popups first, then the input lock that "waiting" sets, the tutorial locks and
            // the current page.
            PopupLoader.CloseAllPopups();
            Manager.SetNetworkInputLock(false);
            Manager.ClearTutorialLocks();
            _page?.Destroy();
        },
    };

    /// <summary>
    /// The page or screen object opened last, kept so that the next one can destroy it; null until
    /// the first is shown.
    /// </summary>
    private static Node? _page;

    /// <summary>By title of a page, as the developer menu lists them.</summary>
    public static IEnumerable<(string Title, IEnumerable<string> Views)> Pages =>
    [
        ("Messages", [.. Messages.Keys, nameof(Popups.Popup_Help), nameof(Popups.PopupOptions), nameof(Popups.PopupChangeHorseName)]),
        ("Parts of screens", Parts.Keys),
    ];

    /// <summary>
    /// Read anew at each use, so no manager is held on to between views.
    /// </summary>
    private static UIManager Manager => UIManager.Instance;

    /// <summary>Null when it stands; else what is wrong with the name.</summary>
    public static string? Show(string name)
    {
        // Parts is searched only when Messages has no such name, so a name present in both would
        // open the message. Matching is case sensitive.
        if (Messages.TryGetValue(name, out var show) || Parts.TryGetValue(name, out show)) show();
        else if (Enum.TryParse<Popups>(name, out var popup)) PopupLoader.LoadPopup(popup);
        else return $"there is no view '{name}'";
        // Says that the name was found and its action returned; an exception thrown by the action
        // passes through to the caller.
        return null;
    }

    /// <summary>A page of the widget sheet over the running screen.</summary>
    private static void ShowPage(string name)
    {
        _page?.Destroy();
        // Comes before the layout is instantiated, just as ContentCheck calls it before it checks
        // the layouts.
        WidgetSheetTexts.Use();
        _page = Layouts.Instantiate("Prefabs/Development/Sheet/" + name, Manager.LayerOverlay);
    }
}
