using Klavern.Debugging;
using Klavern.Engine;

namespace Klavern;

/// <summary>The developer menu of debug builds, opened with the key left of 1. Its switches are preferences that the game reads.</summary>
public sealed class DebugHUD : BkSingleton<DebugHUD>
{
    private const int ButtonsOnAPage = 14;
    private const string ProfilePicture = "FacebookProfilePicUrl";

    private static readonly (string Label, string Key)[] PurchaseFailures =
    [
        ("Toggle fail-offer-id-pre-check", "FailOfferLookupPreCheck"),
        ("Toggle fail-offer-id-find-on-success", "FailOfferIdFindOnSuccess"),
        ("Toggle fail-offer-id-find-on-failure", "FailOfferIdFindOnFailure"),
        ("Toggle fail-offer-id-lookup-on-success", "FailOfferIdlookupOnSuccess"),
        ("Toggle fail-offer-id-lookup-on-failure", "FailOfferIdlookupOnFailure"),
    ];

    private bool _isDebugBuild, _isDebugHudEnabled;
    private Menu _hud = null!;

    public override void Init()
    {
        base.Init();
        _isDebugBuild = BkUtils.IsDebugBuild();
        if (!_isDebugBuild) return;
        _hud = BuildMenu();
        _hud.OnExit += ToggleHud;
    }

    /// <summary>Opens or closes the menu; on an inner page it leads back to the first one. The game below takes no input meanwhile.</summary>
    public void ToggleHud()
    {
        if (!_isDebugBuild) return;
        if (_hud.IsSubMenuActive) _hud.NavigateToRootMenu();
        else _isDebugHudEnabled = !_isDebugHudEnabled;
        _hud.SetVisibility(_isDebugHudEnabled);
        ImmediateGui.Pass -= _hud.Poll;
        if (_isDebugHudEnabled) ImmediateGui.Pass += _hud.Poll;
        if (UIManager.Exists) UIManager.Instance.EnableInputLockPopups(_isDebugHudEnabled);
    }

    /// <summary>Buys an offer without asking.</summary>
    public static void GrantDebugOffer(string offerId)
    {
        if (OfferManager.GetStoreOffer(offerId) is { } offer) PurchaseManager.Purchase(offer);
    }

    /// <summary>Trains the current horse, and buys the test offer of action points to pay for it. The names are those of the wire.</summary>
    public static void DoDebugTraining(string surface, string competition, string exertion)
    {
        if (User.CurrentHorse is not { } horse) return;
        GrantDebugOffer("test_actions");
        Game.DebugTrain(horse.ID, surface, competition, exertion, () => UIUtils.ReturnToMainMenu());
    }

    /// <summary>Lets the current horse race once more this month, as far as this device is asked.</summary>
    public static void DebugResetAlreadyRaced()
    {
        if (User.CurrentHorse is { } horse) horse.RacedToday = false;
        UIUtils.ReturnToMainMenu();
    }

    protected override void OnFrame()
    {
        if (Keys.WasReleased(Key.BackQuote)) ToggleHud();
    }

    private Menu BuildMenu()
    {
        var menu = new Menu()
            .WithMenu(BuildPurchaseFailures())
            .WithButton("IGNORE ONLINE RACE REQUIREMENTS", () => Preferences.SetText(RaceDebugUtils.IgnoreRequirements, "true"))
            .WithButton("RESTORE ONLINE RACE REQUIREMENTS", () =>
            {
                Preferences.Delete(RaceDebugUtils.IgnoreRequirements);
                Preferences.Save();
            })
            .WithButton("FORCE KLV INTRO VIDEO ON BOOT", () => Preferences.SetInt(TvHomeScreen.ForceIntroPreference, 1))
            .WithButton("DON'T FORCE INTRO VIDEO", () => Preferences.Delete(TvHomeScreen.ForceIntroPreference))
            .WithButton("RATE PROMPT", () => PopupLoader.CheckForRatingPrompt(force: true))
            .WithButton("Set Placeholder Profile Pic", () => Preferences.SetText(ProfilePicture, BuildSettings.Current.PlaceholderPortrait))
            .WithButton("Unset Profile Pic", () => Preferences.Delete(ProfilePicture))
            .WithButton("RESOLUTION to 64x114", () => SetResolution(64, 114))
            .WithButton("RESOLUTION to 640x1136", () => SetResolution(640, 1136));
        var galleryPages = Gallery.Pages.SelectMany(page => page.Views.Keys.Chunk(ButtonsOnAPage)
            .Select((views, index) => BuildGalleryPage(index == 0 ? page.Title : $"{page.Title} {index + 1}", views)));
        foreach (var (index, pages) in galleryPages.Chunk(ButtonsOnAPage).Index())
        {
            var features = new Menu($"Gallery {index + 1}");
            foreach (var page in pages) features.AddMenu(page);
            menu.AddMenu(features);
        }
        return menu;
    }

    private static Menu BuildPurchaseFailures()
    {
        var menu = new Menu("Purchase Failures").WithButton("Disable all purchase failure flags", () =>
        {
            foreach (var (_, key) in PurchaseFailures) Preferences.Delete(key);
        });
        foreach (var (label, key) in PurchaseFailures) menu.AddButton(label, () => Toggle(key));
        return menu;
    }

    /// <summary>The page of a feature's views. The menu closes before it shows one.</summary>
    private Menu BuildGalleryPage(string page, IEnumerable<string> views)
    {
        var menu = new Menu(page);
        foreach (string view in views)
            menu.AddButton(view, () =>
            {
                while (_isDebugHudEnabled) ToggleHud(); // Back page by page, then away.
                Gallery.Show(view);
            });
        return menu;
    }

    /// <summary>Changes the resolution. The size is that of the interface's canvas; the 3D picture of a wide window goes on beside it.</summary>
    private static void SetResolution(float width, float height) =>
        UIManager.Instance.ChangeRenderTextureSize(MathF.Round(width * Canvas.WindowWidth / Canvas.Size.X), height);

    private static void Toggle(string key)
    {
        if (Preferences.Has(key)) Preferences.Delete(key);
        else Preferences.SetInt(key, 1);
    }
}
