namespace Klavern;

/// <summary>The stinger for the player's place, offline and online. A win also queues the rating prompt.</summary>
public static class FinishFanfare
{
    private const uint LastGoodPlace = 4;

    /// <summary>How loud the crowd is after a good place of the player's horse, and after a bad one.</summary>
    private const float OwnCheers = 0.8f, OthersCheers = 0.45f;

    public static bool IsGood(HorseResult result) => result.FinishPosition <= LastGoodPlace;

    public static void Play(HorseResult result)
    {
        AudioManager.Instance?.EndRace(IsGood(result) ? OwnCheers : OthersCheers);
        if (IsGood(result)) AudioManager.Instance?.PlayWinStinger();
        else AudioManager.Instance?.PlayLoseStinger();
        if (result.FinishPosition != 1) return;
        AudioManager.Instance?.PlayCrowdCheer();
        AppRateHelper.MaybeQueueUpTheAppRatingPopup();
    }
}
