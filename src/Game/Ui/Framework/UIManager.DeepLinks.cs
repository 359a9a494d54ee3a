using Klavern.Engine;

namespace Klavern;

/// <summary>Deep links into the game, and the popup for a link out of it that nothing opens.</summary>
public sealed partial class UIManager
{
    private const float BlackSeconds = 0.5f, LightSeconds = 0.3f;

    static UIManager()
    {
        DeepLinkManager.RegisterRoute(DeepLinkManager.ROUTE_GOTO, static values =>
        {
            if (Exists) Instance.LoadScreenFromDeepLink(values);
        });
        Links.CouldNotOpen += static address =>
        {
            if (Exists) PopupLoader.LoadCopyPop("linkNotOpened", "linkNotOpenedBody", Readable(address));
        };
    }

    /// <summary>A link as the player should read it: of a mail, the address that it goes to.</summary>
    private static string Readable(string link) =>
        link.StartsWith("mailto:", StringComparison.Ordinal) ? Uri.UnescapeDataString(link["mailto:".Length..].Split('?')[0]) : link;

    /// <summary>"screen" names a view as the game writes it; a view that this release lacks leads nowhere.</summary>
    public void LoadScreenFromDeepLink(IReadOnlyDictionary<string, string> values)
    {
        Logger.Debug("Got a deeplink!");
        string view = "";
        foreach (var (key, value) in values)
        {
            Logger.Debug($"- {key}: {value}");
            if (key.Equals("screen", StringComparison.OrdinalIgnoreCase)) view = value;
        }

        switch (view)
        {
            case "" or nameof(Popups.PopupInAppPurchases):
                FollowStoreLink(values, leadsToOffer: view.Length == 0);
                break;
            case nameof(Screens.Screen_LiveEvent):
                Uncover();
                FadeToLiveEvent();
                break;
            case nameof(Popups.Screen_Quests):
                QuestsManager.LoadQuestScreen();
                break;
            case nameof(Popups.Popup_DailyBonus):
                PopupLoader.LoadDailyBonus(DailyBonusHelper.GetActiveDailyBonusCollections(), null, showInboxOnClose: false);
                break;
            case nameof(Screens.Screen_OnlineHome):
                Uncover();
                UIUtils.ReturnToOnlineHome();
                break;
        }
    }

    /// <summary>Closes the popups and the store, which would hide the screen that a link leads to.</summary>
    private static void Uncover()
    {
        PopupLoader.CloseAllPopups();
        PopupLoader.CloseAllOverlayPopups();
    }

    private void FadeToLiveEvent()
    {
        EnableInputLockScreenAndOverlay(true);
        BkCameraFade.DoFadeOut(BlackSeconds, () =>
        {
            UIUtils.ReturnToLiveEventScreen();
            BkCameraFade.DoFadeIn(LightSeconds, aboveUI: true);
            EnableInputLockScreenAndOverlay(false);
        }, aboveUI: true);
    }
}
