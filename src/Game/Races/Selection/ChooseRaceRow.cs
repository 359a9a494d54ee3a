using Klavern.Engine;
using Klavern.Scheduling;

namespace Klavern;

/// <summary>The row of one race in the month's list. Its match with the selected horse pulses when it is good.</summary>
public sealed class ChooseRaceRow : Component
{
    private const float GoodMatch = 0.8f, BadMatch = 0.5f;
    private const double PulseSeconds = 0.3;

    public static BkEvent<RaceEvent> OnNewRaceChosen = new();

    public Text RaceNameLabel = null!;
    public Text RaceDetails = null!;
    public Text PurseLabel = null!;
    public Text SkyLabel = null!;
    public Text PercentMatch = null!;
    public Node RecommendedMessage = null!;
    public TrophyImage Trophy = null!;
    public Image RaceIcon = null!;
    public Graphic SkillsMatchBacking = null!;
    public LiveEventTag LiveTag = null!;
    public Color BaseColor = Color.White, BadMatchColor = Color.White, GoodMatchColor = Color.White;

    private RaceEvent _myRace = null!;

    /// <param name="location">Of the meeting; the row does not show it.</param>
    public void SetData(RaceEvent race, Locations location)
    {
        _myRace = race;
        var conditions = race.Conditions;
        if (race is OfflineRaceEvent) Trophy.SetTrophy(race);
        RaceIcon.Node.SetActive(!Trophy.IsShown);
        RaceIcon.Sprite = IconManager.SpriteFromTrainingType(conditions.Surface == TrackSurfaces.DIRT ? TrainingType.SURFACE_DIRT : TrainingType.SURFACE_GRASS);
        RecommendedMessage.SetActive(false);
        DetermineMatchPercentage();
        RaceNameLabel.Value = race.Name;
        RaceDetails.Value = string.Join(" | ",
            race.Requirements.AgeRange is { } ages ? UIUtils.GetFormattedAgeRequirements(ages) : BkLoc.T("anyage").Text,
            RaceTexts.NameOf(conditions.Surface), RaceTexts.Distance(conditions), RaceTexts.NameOf(conditions.Direction));
        PurseLabel.Value = UIUtils.ToKmbOrNot(race.Purse.Cash, useKmb: false);
        SkyLabel.Value = $"{RaceTexts.NameOf(conditions.Time)} | {RaceTexts.NameOf(conditions.Weather)}";
        LiveTag.Init();
        if (!string.IsNullOrEmpty(race.LinkedInterstitialOfferId)) LiveTag.LinkWithInterstitial(race.LinkedInterstitialOfferId);
    }

    public void SetIsRecommended() => RecommendedMessage.SetActive(true);

    /// <summary>Called by the layout.</summary>
    public void OnRaceRowChosen() => OnNewRaceChosen.RaiseFrom(this, _myRace);

    /// <summary>Shows how well the horse suits the race. The colour goes by the rounded share, so that 80 % on screen never counts as more.</summary>
    private void DetermineMatchPercentage()
    {
        float match = MathF.Round(RaceDifficultyAssessor.SkillMatch(User.CurrentHorse!.GetModule<RacingModule>(), _myRace.Conditions), 2);
        PercentMatch.Value = match.ToPercent();
        SkillsMatchBacking.Node.KillTweens();
        SkillsMatchBacking.Color = match switch { > GoodMatch => GoodMatchColor, < BadMatch => BadMatchColor, _ => BaseColor };
        if (match > GoodMatch) SkillsMatchBacking.ColorTo(BaseColor, PulseSeconds).Loop(kind: LoopKind.BackAndForth);
    }
}
