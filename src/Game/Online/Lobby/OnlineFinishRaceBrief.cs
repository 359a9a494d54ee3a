using Klavern.Engine;

namespace Klavern;

/// <summary>The overlay at the finish of an online race: the winner, its owner and their purse.</summary>
public sealed class OnlineFinishRaceBrief : Component
{
    private const float OffScreen = 700;

    public Graphic Scrim = null!;
    public Node ChampionshipContainer = null!, HorseContainer = null!, PlayerContainer = null!, Starburst = null!, TapObject = null!;
    public Text ChampionshipContainerPlace = null!, PurseLabel = null!;
    public Image PurseIcon = null!;
    public OnlineHorseRow HorseRow = null!;

    public void Init()
    {
        foreach (var part in (Node[])[Node, ChampionshipContainer, HorseContainer, PlayerContainer, Starburst, TapObject]) part.SetActive(false);
        ChampionshipContainerPlace.Value = RaceTexts.PlaceWithPlace(1).ToUpper();
        BkUtils.SetAlpha(Scrim, 0);
    }

    public void Show(RegistrationData winner, string winnings, Sprite? currency)
    {
        Node.SetActive(true);
        SlideIn(HorseContainer, -OffScreen, delay: 0.8);
        SlideIn(PlayerContainer, OffScreen, delay: 1.3, then: () => TapObject.SetActive(true));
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
