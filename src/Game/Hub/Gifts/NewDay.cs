using Klavern.Engine;

namespace Klavern;

/// <summary>Brings a new day's parcel and events to a game that was left open: a session knows the gift of its own day, and the events of some weeks.</summary>
public static class NewDay
{
    private const double SecondsBetweenLooks = 30;

    private static bool IsHubShown => UIManager.Instance.CurrentScreen == Screens.Screen_ZAVORHome;

    /// <summary>Whether a home shows, with nothing before it and no lesson to be disturbed.</summary>
    private static bool IsPlayerAtHome => TutorialManager.IsMyTutorialDone() && !PopupLoader.AnyPopupsShown && !UIManager.Instance.InAppPurchaseScreenShown
        && (IsHubShown || UIManager.Instance.CurrentScreen is Screens.Screen_RaceHorses or Screens.Screen_OnlineHome);

    /// <summary>The day begins with the next way home. Only the hub turns to it by itself: elsewhere the player is busy.</summary>
    public static void Init()
    {
        UIManager.OnScreenRefresh += static (_, _) => Begin();
        WatchHub();
    }

    /// <summary>Looks again and again: at midnight a popup may stand over the hub, or the server be away.</summary>
    private static void WatchHub()
    {
        if (IsHubShown) Begin();
        BkUtils.CallbackWithDelay(WatchHub, SecondsBetweenLooks);
    }

    private static void Begin()
    {
        if (IsPlayerAtHome) Game.RenewSessionAfterItsDay(ShowParcel);
    }

    /// <summary>What the player has opened meanwhile stays; the parcel then comes when he is home again.</summary>
    private static void ShowParcel()
    {
        if (!IsPlayerAtHome) return;
        if (IsHubShown) UIUtils.ReturnToZAVOR(); // with the new events
        else DailyBonusHelper.CheckForDailyBonus(onFlowComplete: null);
    }
}
