using Klavern.Engine;
using Klavern.Model.Online;
using Klavern.Online;
using Klavern.Scheduling;

namespace Klavern;

/// <summary>The row of one scheduled online race, and whether the player can run in it. A layout shows as much of it as it likes.</summary>
public sealed partial class OnlineRaceRow : UIComponentBase
{
    public enum QualificationStatus { Qualified, MissingTicket, TooLowLevel }

    private const float GlowHeight = 100;

    public Text RaceNameLabel = null!;
    public Text? TimeLabel;
    public Text? RaceDetails;
    public Text? TrackSpeedText;
    public Text? AgeRangeLabel;
    public RaceGradeRequirementComponent? RaceGradeReqs;
    public WeatherIcon? WeatherIcon;
    public LiveEventTag? LiveTag;
    public TrophyImage? Trophy;
    public Node? TicketIcon;
    public UiRect? DiamondGlow;
    /// <summary>The owner level that a diamond race asks for; its parent comes and goes with it.</summary>
    public Text? RankRequirement;
    public Image? TrackImage;
    public Sprite? TrackDay;
    public Sprite? TrackNight;
    public Text? NumHorsesQualified;
    public Node? Check;
    public Node? NoneImage;
    public Image? PurseIcon;
    public Text? PurseLabel;
    public Image? EntryIcon;
    public Text? EntryCostLabel;
    /// <summary>The action points that a fee asks for beside its money; its parent comes and goes with it.</summary>
    public Text? EntryActionsLabel;

    private Lobby? _lobby;
    private QualificationStatus _qualificationStatus;

    /// <summary>Whether the stable may enter a race at all, whichever horse it brings. A missing ticket is reported before a level that is too low.</summary>
    public static QualificationStatus QualificationFor(Lobby lobby)
    {
        if (lobby.RequiresTicket && !User.Profile.IsGIQualified) return QualificationStatus.MissingTicket;
        return lobby.Race.Requirements.CheckLevel(User.Profile.OwnerLevel) ? QualificationStatus.Qualified : QualificationStatus.TooLowLevel;
    }

    /// <summary>How many horses may run in a race. One that has raced this month counts: the month can be turned before the race.</summary>
    public static int CountQualifiedHorses(Lobby lobby) => QualificationFor(lobby) == QualificationStatus.Qualified
        ? User.Stable.StableHorses.Count(horse => HorseUtils.IsHorseQualifiedForRace(horse, lobby.Race, ignoreRacedToday: true))
        : 0;

    public static string OpeningTime(Lobby lobby) => SeasonTexts.TimeOfDay(lobby.OpenTime);

    public static string Describe(RaceConditions conditions) =>
        $"{RaceTexts.NameOf(conditions.Direction)} | {RaceTexts.NameOf(conditions.Surface)} | {RaceTexts.Distance(conditions)}";

    /// <param name="forceOpen">Shows countdown and button also before the lobby opens.</param>
    public void SetData(Lobby lobby, bool forceOpen)
    {
        _lobby = lobby = OnlineState.GetLobby(lobby.ID, lobby.SeasonNumber);
        var race = lobby.Race;
        RaceNameLabel.Value = race.Name;
        TimeLabel?.Value = OpeningTime(lobby);
        ShowRequirements(lobby);
        ShowQualification(lobby);
        ShowConditions(race);
        ShowTerms(OnlineTerms.Of(lobby));
        Trophy?.SetTrophy(race);
        LiveTag?.Init();
        if (!string.IsNullOrEmpty(race.LinkedInterstitialOfferId)) LiveTag?.LinkWithInterstitial(race.LinkedInterstitialOfferId);
        ShowState(lobby, isOpen: forceOpen || lobby.State == LobbyStates.Opened);
    }

    private void ShowTerms(OnlineTerms terms)
    {
        var (fee, purse) = terms;
        PurseIcon?.Sprite = IconManager.SpriteFromVirtualCurrencyBundle(purse);
        PurseLabel?.Value = UIUtils.VirtualCurrencyAmount(purse);
        var price = fee.Money.FirstOrDefault() ?? fee;
        EntryIcon?.Sprite = IconManager.SpriteFromVirtualCurrencyBundle(price);
        EntryCostLabel?.Value = UIUtils.VirtualCurrencyAmount(price, useKmb: true);
        EntryActionsLabel?.Value = fee.Actions.Value.ToDigits();
        EntryActionsLabel?.Node.Parent!.SetActive(fee.Money.Any() && fee.Actions.Value > 0);
    }

    private void ShowRequirements(Lobby lobby)
    {
        var requirements = lobby.Race.Requirements;
        RaceGradeReqs?.SetData(requirements);
        AgeRangeLabel?.Value = requirements.AgeRange is { } ages ? UIUtils.GetFormattedAgeRequirements(ages) : BkLoc.T("anyage");
        TicketIcon?.SetActive(lobby.RequiresTicket);
        RankRequirement?.Value = requirements.LevelRequirement?.ToDigits() ?? "";
        RankRequirement?.Node.Parent!.SetActive(lobby.IsDiamondRace);
        if (DiamondGlow is not { } glow) return;
        glow.Node.KillTweens();
        glow.Node.SetActive(lobby.IsDiamondRace);
        glow.Height = GlowHeight;
        if (lobby.IsDiamondRace) glow.ResizeTo(glow.SizeDelta with { Y = 0 }, 1).Loop(kind: LoopKind.BackAndForth);
    }

    private void ShowQualification(Lobby lobby)
    {
        bool admitsAll = RaceDebugUtils.ShouldIgnoreRaceRequirements();
        _qualificationStatus = admitsAll ? QualificationStatus.Qualified : QualificationFor(lobby);
        int horses = admitsAll ? User.Stable.StableHorses.Count : CountQualifiedHorses(lobby);
        Check?.SetActive(horses > 0);
        NoneImage?.SetActive(horses == 0);
        // The form opens all the same, and tells what each horse lacks.
        EnterRaceButton?.GetComponent<Panel>()!.Style = horses > 0 ? "primary" : "on-ink";
        NumHorsesQualified?.Value = horses > 0 ? horses.ToDigits() : "";
    }

    private void ShowConditions(RaceEvent race)
    {
        var conditions = race.Conditions;
        TrackSpeedText?.Value = BkLoc.T(conditions.Speed);
        WeatherIcon?.SetData(conditions.Weather ?? WeatherConditions.CLEAR, conditions.Time ?? TimeOfDay.DAY);
        if (conditions.Time is { } time && (time == TimeOfDay.NIGHT ? TrackNight : TrackDay) is { } still) TrackImage?.Sprite = still;
        string entrants = BkLoc.T("entrants", new BkLocHash("number", race.Requirements.MaxEntrants.ToDigits()));
        RaceDetails?.Value = $"{Describe(conditions)} | {entrants}";
    }
}
