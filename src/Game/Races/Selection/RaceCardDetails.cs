using Klavern.Engine;
using Klavern.Scheduling;

namespace Klavern;

/// <summary>The card of one race, with the button that enters it. A layout holds as many of the parts as it has room for.</summary>
public sealed class RaceCardDetails : Component
{
    public static BkEvent<RaceEvent> OnRaceSelected = new();

    public Text RaceNameLabel = null!;
    public Text RaceLocationLabel = null!;
    public TrophyImage Trophy = null!;
    public Text? AgeRequirementLabel, TourLabel, SurfaceLabel, DirectionLabel, LengthLabel, TimeOfDayLabel, WeatherLabel, PurseLabel;
    /// <summary>The weather by name; <see cref="WeatherLabel"/> tells what it does to the track.</summary>
    public Text? SkyLabel;
    public Text? EntryFeeLabel;
    /// <summary>What the purse pays to the first horse.</summary>
    public Text? WinnerLabel;
    /// <summary>Direction, surface, length and ages in one line, as far as the card has their labels: where these are hidden it stands for them.</summary>
    public Text? RaceDetailsLabel;
    public Panel? TourPlate;
    public Image? SurfaceGrass, SurfaceDirt, PurseIcon;
    public MapDisplay? Map;
    public CourseDiagram? Course;
    public WeatherIcon? IconWeather;
    public Node? GoToTrackButton, RecommendedMessage, ActionButton, Burst, GradeReqContainer;
    public RaceOddsComponent? RaceOdds;
    public GradeIcon? MinGrade, MaxGrade;

    /// <summary>Marks the race of a live event; races of the calendar hide it.</summary>
    [Layout] public Node? LiveEvent { get; set; }

    public RaceEvent MyRace { get; private set; } = null!;

    public void SetData(RaceEvent race, Locations location, bool isCurrentMonth)
    {
        MyRace = race;
        LiveEvent?.SetActive(false);
        RecommendedMessage?.SetActive(false);
        GoToTrackButton?.SetActive(isCurrentMonth);
        RaceNameLabel.Value = race.Name;
        RaceLocationLabel.Value = RaceTexts.NameOf(location);
        Map?.SetMarkerPos(location);
        if (race is OfflineRaceEvent offline)
        {
            ShowTier(offline);
            RaceOdds?.SetData(offline);
        }
        Burst?.SetActive(Trophy.IsShown);
        ShowConditions(race.Conditions);
        ShowRequirements(race.Requirements);
        ShowMoney(race);
        Show(RaceDetailsLabel, string.Concat(new[] { DirectionLabel, SurfaceLabel, LengthLabel }.OfType<Text>().Select(label => label.Value + " | "))
            + AgeRequirementLabel?.Value);
    }

    public void SetIsRecommended() => RecommendedMessage?.SetActive(true);

    public void SetIsTutorialButton()
    {
        if (ActionButton != null) ActionButton.GetOrAddComponent<TutorialTarget>().MyType = TutorialTarget.TargetType.GO_TO_TRACK_BUTTON;
    }

    /// <summary>Called by the layout.</summary>
    public void OnActionButtonPressed() => OnRaceSelected.Raise(MyRace);

    private void ShowTier(OfflineRaceEvent race)
    {
        Trophy.SetTrophy(race);
        Show(TourLabel, BkLoc.T(race.Tier.ToString()));
        if (TourPlate == null || TourLabel == null) return;
        string tier = race.Tier == RaceTiers.INTRODUCTORY ? nameof(HorseTiers.NEWCOMER) : race.Tier.ToString();
        (TourPlate.Color, TourLabel.Color) = (Theme.Current.Color($"tier.{tier}.plate"), Theme.Current.Color($"tier.{tier}.text"));
    }

    private void ShowConditions(RaceConditions conditions)
    {
        if (conditions is { Weather: { } weather, Time: { } time }) IconWeather?.SetData(weather, time);
        Show(SurfaceLabel, RaceTexts.NameOf(conditions.Surface));
        Show(DirectionLabel, RaceTexts.NameOf(conditions.Direction));
        Show(LengthLabel, RaceTexts.Distance(conditions));
        Show(TimeOfDayLabel, RaceTexts.NameOf(conditions.Time));
        Show(SkyLabel, RaceTexts.NameOf(conditions.Weather));
        Show(WeatherLabel, BkLoc.T(conditions.Speed));
        Course?.SetData(conditions);
        if (SurfaceDirt == null || SurfaceGrass == null) return;
        SurfaceDirt.Node.SetActive(conditions.Surface == TrackSurfaces.DIRT);
        SurfaceGrass.Node.SetActive(conditions.Surface != TrackSurfaces.DIRT);
    }

    private void ShowRequirements(RaceRequirements requirements)
    {
        Show(AgeRequirementLabel, requirements.AgeRange is { } ages ? UIUtils.GetFormattedAgeRequirements(ages) : BkLoc.T("anyage"));
        GradeReqContainer?.SetActive(requirements.GradeRange != null);
        if (requirements.GradeRange is not { } grades) return;
        var (min, max) = (new Grade(grades.MinValue), new Grade(grades.MaxValue));
        MinGrade?.SetGrade(min);
        MaxGrade?.SetGrade(max);
        MaxGrade?.Node.Parent!.SetActive(min.CompoundLetter != max.CompoundLetter);
    }

    private void ShowMoney(RaceEvent race)
    {
        Show(PurseLabel, UIUtils.VirtualCurrencyAmount(race.Purse));
        Show(WinnerLabel, BkLoc.T("racecardwinner", new BkLocHash("amount", UIUtils.VirtualCurrencyAmount(PurseShares.Of(race.Purse, place: 1)))));
        if (PurseIcon != null) PurseIcon.Sprite = IconManager.SpriteFromVirtualCurrencyBundle(race.Purse);
        string fee = UIUtils.VirtualCurrencyString(race.EntryFee);
        Show(EntryFeeLabel, fee.Length == 0 ? BkLoc.T("noentryfee") : BkLoc.T("entryfeeis", new BkLocHash("fee", fee)));
    }

    private static void Show(Text? label, string text)
    {
        if (label != null) label.Value = text;
    }
}
