namespace Klavern;

/// <summary>The stinger for the player's place, offline and online. A win also queues the rating prompt.</summary>
public static class FinishFanfare
{
    private const uint LastGoodPlace = 4;

    public static bool IsGood(HorseResult result) => result.FinishPosition <= LastGoodPlace;

    public static void Play(HorseResult result)
    {
        AudioManager.Instance?.EndRace();
        if (IsGood(result)) AudioManager.Instance?.PlayWinStinger();
        else AudioManager.Instance?.PlayLoseStinger();
        if (result.FinishPosition == 1) AppRateHelper.MaybeQueueUpTheAppRatingPopup();
    }
}
