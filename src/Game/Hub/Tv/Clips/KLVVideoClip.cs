using Klavern.Engine;

namespace Klavern;

/// <summary>One page of the TV set: two captions that announce it, what it lays over the race, and the presenter's line.</summary>
public sealed class KLVVideoClip : Component
{
    public enum ClipType { LAST_SEASON, NEXT_RACE, NEXT_BIG_RACE }

    public Text Desc = null!;
    public TelevisionTransitionScreen Transition = null!;
    public Node LastSeasonHolder = null!;
    public OnlineLeaderboardRow LastSeasonWinner = null!;
    public Node HorseHolder = null!;
    public RawImage HorseRawImage = null!;
    public Text HorseName = null!;
    public GradeIcon HorseGradeIcon = null!;
    public Node NextRaceHolder = null!;
    public OnlineRaceRow UpcomingRace = null!;
    public Node NextBigRaceHolder = null!;
    public OnlineRaceRow UpcomingBigRace = null!;

    private string _transitionLineOne = "", _transitionLineTwo = "";
    private LocalizedString _announcerDialog = new("");

    public void SetData(string description, ClipType type, string playerName)
    {
        Desc.Value = description;
        LastSeasonHolder.SetActive(type == ClipType.LAST_SEASON);
        NextRaceHolder.SetActive(type == ClipType.NEXT_RACE);
        NextBigRaceHolder.SetActive(type == ClipType.NEXT_BIG_RACE);
        (var one, var two, _announcerDialog) = type switch
        {
            ClipType.LAST_SEASON => (BkLoc.T("last"), BkLoc.T("season"), LineAbout(playerName)),
            ClipType.NEXT_RACE => (BkLoc.T("up"), BkLoc.T("next"), BkLoc.T("zavor-segment-upcoming-race")),
            _ => (BkLoc.T("coming"), BkLoc.T("soon"), BkLoc.T("zavor-segment-upcoming-big-race")),
        };
        (_transitionLineOne, _transitionLineTwo) = (one.ToUpper(), two.ToUpper());
        if (type == ClipType.LAST_SEASON) SetLastSeasonWinner();
    }

    public void SetUpcomingRace(Lobby lobby, bool forceOpen) => Fill(UpcomingRace, lobby, forceOpen);
    public void SetUpcomingBigRace(Lobby lobby, bool forceOpen) => Fill(UpcomingBigRace, lobby, forceOpen);

    /// <summary>Fills the captions of a page about the next race, or the next big one. With none left in the season it has no caption.</summary>
    public void RefreshRace(Lobby? next, Lobby? nextBig)
    {
        if (NextRaceHolder.Active)
        {
            Refill(UpcomingRace, next);
            // Room in the gate is promised only where no ticket is asked for.
            _announcerDialog = BkLoc.T(next is { RequiresTicket: true } ? "zavor-segment-upcoming-big-race" : "zavor-segment-upcoming-race");
        }
        if (NextBigRaceHolder.Active) Refill(UpcomingBigRace, nextBig);
    }

    public void ResetAnimation() => Transition.AnimateTransition(_transitionLineOne, _transitionLineTwo);
    public void SetOffState() => Transition.SetOffState();
    public LocalizedString GetAnnouncerDialog() => _announcerDialog;

    protected override void OnDestroyed() => PreviewManager.EndPreviewIn(HorseRawImage);

    private void SetLastSeasonWinner()
    {
        if (OnlineState.LastSeason is not { TopLeaderboard: [var champion, ..] } season) return;
        LastSeasonWinner.SetData(champion, season.SeasonNumber, offColor: false);
        LastSeasonWinner.SetProfilePicture(champion.ImagePath);
        if (season.LeaderHorse == null) Logger.Error("No horse found for last season's winner; showing the selected horse");
        var horse = HorseOf(season);
        HorseHolder.SetActive(horse != null);
        if (horse == null) return;
        HorseName.Value = horse.Name;
        HorseGradeIcon.SetGrade(horse.LetterGrade);
        PreviewManager.Instance.RenderHorseToImage(horse, HorseRawImage, HorsePreviewParams.AngledFacingRight);
    }

    private static Horse? HorseOf(SeasonState? season) => season?.LeaderHorse ?? User.CurrentHorse;

    /// <summary>Names the horse, too: the race behind the page shows others.</summary>
    private static LocalizedString LineAbout(string champion) =>
        BkLoc.T("zavor-segment-last-season", new BkLocHash("name", champion, "horse", HorseOf(OnlineState.LastSeason)?.Name ?? ""));

    private static void Refill(OnlineRaceRow row, Lobby? lobby)
    {
        row.Node.SetActive(lobby != null);
        if (lobby != null) Fill(row, lobby, forceOpen: false);
    }

    /// <summary>The caption announces the race, so it names its time and not that of the first entries.</summary>
    private static void Fill(OnlineRaceRow row, Lobby lobby, bool forceOpen)
    {
        row.SetData(lobby, forceOpen);
        row.TimeLabel?.Value = SeasonTexts.TimeOfDay(lobby.RaceTime);
        row.HideEnterButton();
    }
}
