using Klavern.Engine;

namespace Klavern;

/// <summary>The overlay at the finish of an online race: the winner, its owner and their purse, and where the player's horse came in.</summary>
public sealed class OnlineFinishRaceBrief : Component
{
    private const float OffScreen = 700;

    public Graphic Scrim = null!;
    public Node ChampionshipContainer = null!, HorseContainer = null!, PlayerContainer = null!, Starburst = null!, TapObject = null!;
    public Text ChampionshipContainerPlace = null!, PurseLabel = null!;
    public Image PurseIcon = null!;
    public OnlineHorseRow HorseRow = null!;

    /// <summary>Stays away when the player's horse is the winner.</summary>
    public Node OwnResult = null!;
    public Text OwnHorse = null!, OwnPlace = null!;

    public void Init()
    {
        foreach (var part in (Node[])[Node, ChampionshipContainer, HorseContainer, PlayerContainer, OwnResult, Starburst, TapObject]) part.SetActive(false);
        ChampionshipContainerPlace.Value = RaceTexts.PlaceWithPlace(1).ToUpper();
        BkUtils.SetAlpha(Scrim, 0);
    }

    public void Show(RegistrationData winner, RaceResult race, string winnings, Sprite? currency)
    {
        Node.SetActive(true);
        SlideIn(HorseContainer, -OffScreen, delay: 0.8);
        SlideIn(PlayerContainer, OffScreen, delay: 1.3, then: () =>
        {
            TapObject.SetActive(true);
            if (race.UserResult is { WonRace: false } own) ShowOwn(race.UserHorse!, own);
        });
        HorseRow.SetData(winner);
        (PurseLabel.Value, PurseIcon.Sprite) = (winnings, currency);
        AudioManager.Instance?.PlayCameraFlash();
        CameraFlash.PlayFlash();
        Scrim.AlphaTo(0.3f, 0.5);

        BkUtils.SetLocalScale(ChampionshipContainer, 0);
        ChampionshipContainer.SetActive(true);
        ChampionshipContainer.ScaleTo(1, 0.4).After(0.3).OnEnd(() =>
        {
            Starburst.SetActive(true);
            AudioManager.Instance?.PlayDingNeigh();
            BkUtils.PunchScale(Starburst);
        });
    }

    private void ShowOwn(Horse horse, HorseResult result)
    {
        (OwnHorse.Value, OwnPlace.Value) = (horse.Name, RaceTexts.PlaceWithPlace(result.FinishPosition));
        OwnResult.SetActive(true);
        BkUtils.PunchScale(OwnResult);
    }

    private static void SlideIn(Node card, float from, double delay, Action? then = null)
    {
        BkUtils.SetLocalPosX(card, from);
        card.SetActive(true);
        card.MoveXTo(0, 0.5).After(delay).OnEnd(() =>
        {
            AudioManager.Instance?.PlayCameraFlash();
            BkUtils.PunchScale(card);
            then?.Invoke();
        });
    }
}
