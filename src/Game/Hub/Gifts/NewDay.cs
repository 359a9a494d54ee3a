using Klavern.Engine;

namespace Klavern;

/// <summary>Brings a new day's parcel and events to a game that was left open: a session knows the gift of its own day, and the events of some weeks.</summary>
public static class NewDay
{
    private const double SecondsToNextTry = 600;

    /// <summary>By the clock of frames: the calendar may be set back.</summary>
    private static double _nextTry;

    /// <summary>The new session is open, and something stood before the home when it came.</summary>
    private static bool _isParcelWaiting;

    private static bool IsHubShown => UIManager.Instance.CurrentScreen == Screens.Screen_ZAVORHome;

    /// <summary>Whether a home shows, with nothing before it and no lesson or press to be disturbed.</summary>
    private static bool IsPlayerAtHome => TutorialManager.IsMyTutorialDone() && !InputSystem.Pointer.IsTouching
        && !PopupLoader.AnyPopupsShown && !UIManager.Instance.InAppPurchaseScreenShown
        && (IsHubShown || UIManager.Instance.CurrentScreen is Screens.Screen_RaceHorses or Screens.Screen_OnlineHome);

    /// <summary>The day begins with the next way home.</summary>
    public static void Init() => UIManager.OnScreenRefresh += static (_, _) => Begin();

    /// <summary>
    /// The hub turns to the day by itself, once nothing stands before it: elsewhere the player is busy. While the server is away it seldom asks.
    /// </summary>
    public static void BeginAtHub()
    {
        if (UIManager.Instance.IsInputLocked) return;
        if (_isParcelWaiting) ShowParcel();
        else if (Clock.UnscaledTime >= _nextTry) Begin();
    }

    private static void Begin()
    {
        if (IsPlayerAtHome) Game.RenewSessionAfterItsDay(ShowParcel, static () => _nextTry = Clock.UnscaledTime + SecondsToNextTry);
    }

    private static void ShowParcel()
    {
        _isParcelWaiting = !IsPlayerAtHome;
        if (_isParcelWaiting) return;
        if (IsHubShown) UIUtils.ReturnToZAVOR(); // with the new events
        else DailyBonusHelper.CheckForDailyBonus(onFlowComplete: null);
    }
}
