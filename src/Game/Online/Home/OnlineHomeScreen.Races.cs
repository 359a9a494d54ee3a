using Klavern.Engine;
using Klavern.Online;
using Klavern.Scheduling;

namespace Klavern;

/// <summary>The tab of the coming races.</summary>
public sealed partial class OnlineHomeScreen
{
    private const int MostRaceRows = 48, RowsInView = 8, RowsAboveFeaturedRace = 3;

    /// <summary>Stands below the rows for those that are still to come.</summary>
    public Node LoadingCover = null!;
    public Text LoadingText = null!;
    public Node RaceRowScrollViewParent = null!;
    public Template OnlineRaceRowTemplateFull = null!;
    public Template OnlineRaceRowTemplateMiniature = null!;
    public Node NoRacesNotice = null!;
    public Node NoExpertNotice = null!;
    public Text NoExpertText = null!;
    public Node FeaturedRaceContainer = null!;
    public OnlineRaceRow FeaturedRaceRow = null!;
    public Text FeaturedRaceLabel = null!;

    private Routine? _raceListRoutine;
    private BkDateTime? _featuredRaceTime;

    private static List<Lobby> UpcomingLobbies => CurrentSeason.Lobbies.FindAll(lobby => lobby.RaceTime >= BkDateTime.Now);

    /// <summary>Closes the featured race's panel until the game is started again.</summary>
    public void HideFeaturedRace()
    {
        UIManager.HideFeaturedRaces = true;
        FeaturedRaceContainer.SetActive(false);
    }

    protected override void OnOneSecondTick()
    {
        if (RaceListPane.Active) OnlineState.RenewProgramme();
        if (_featuredRaceTime == null) return;
        string caption = BkLoc.T("FEATURED ZAVOR RACE"), wait = UITimeFormatter.GetString(BkDateTime.TimeUntil(_featuredRaceTime).TotalSeconds);
        FeaturedRaceLabel.Value = string.IsNullOrEmpty(wait) ? caption : $"{caption} | {wait}";
    }

    private void HandleOnRaceSelected(Lobby lobby, RaceEvent race) => OnlineEnterRaceScreen.Open(lobby);

    private void HandleOnRejoinRaceSelected(Lobby lobby) => OnlineRaceLoader.RejoinRaceLobby(lobby);

    private void HandleOnRaceRowExpired(Lobby lobby, RaceEvent race) => RefreshRaceList();

    private void RefreshRaceList()
    {
        _raceListRoutine?.Stop();
        OnlineState.RenewProgramme();
        if (Node.ActiveInHierarchy) _raceListRoutine = StartRoutine(FillRaceList());
        PopulateFeaturedRace();
        ExplainMissingExpert();
    }

    /// <summary>Fills the list of races: what can be seen at once, the rest one row in each frame.</summary>
    private IEnumerator<Wait?> FillRaceList()
    {
        BkUtils.DeleteChildren(RaceRowScrollViewParent);
        var upcoming = UpcomingLobbies;
        NoRacesNotice.SetActive(upcoming.Count == 0);
        var first = upcoming.Find(lobby => lobby.IsActive);
        bool hasDiamondRace = false;
        foreach (var (index, lobby) in upcoming.Take(MostRaceRows).Where(IsStillToRun).Index())
        {
            if (index >= RowsInView)
            {
                LoadingCover.SetActive(true);
                LoadingText.Value = lobby.Race.Name;
                yield return Wait.EndOfFrame;
            }
            AddRaceRow(lobby, isFirst: lobby == first);
            hasDiamondRace |= lobby.IsDiamondRace;
        }
        if (!hasDiamondRace && upcoming.Skip(MostRaceRows).FirstOrDefault(lobby => lobby.IsDiamondRace && IsStillToRun(lobby)) is { } diamondRace)
        {
            LeaderboardDividerTemplate.Instantiate<LeaderboardDivider>(RaceRowScrollViewParent).SetData(BkLoc.T("NEXT DIAMOND RACE"));
            AddRaceRow(diamondRace, isFirst: false);
        }
        LoadingCover.SetActive(false);
    }

    private void AddRaceRow(Lobby lobby, bool isFirst) =>
        (isFirst ? OnlineRaceRowTemplateFull : OnlineRaceRowTemplateMiniature)
            .Instantiate<OnlineRaceRow>(RaceRowScrollViewParent).SetData(lobby, forceOpen: isFirst);

    private static bool IsStillToRun(Lobby lobby)
    {
        if (lobby.TimeUntilRace >= TimeSpan.Zero) return true;
        Logger.Warning("TRIED TO ADD A LOBBY THAT WAS EXPIRED. SKIPPING IT");
        return false;
    }

    private void PopulateFeaturedRace()
    {
        int index = UIManager.HideFeaturedRaces ? -1 : UpcomingLobbies.FindIndex(lobby => lobby.Race.Tier is RaceTiers.GII or RaceTiers.GI);
        // Its own row would stand right above it.
        bool isShown = index >= RowsAboveFeaturedRace;
        FeaturedRaceContainer.SetActive(isShown);
        if (!isShown) return;
        var featured = UpcomingLobbies[index];
        _featuredRaceTime = featured.OpenTime;
        FeaturedRaceRow.SetData(featured, forceOpen: false);
        OnOneSecondTick();
    }

    /// <summary>Explains why no horse can run in any race: online races need an expert. Names the horse that is nearest to it.</summary>
    private void ExplainMissingExpert()
    {
        var best = User.Stable.StableHorses.MaxBy(TierOf);
        NoExpertNotice.SetActive(best == null || TierOf(best) < HorseTiers.EXPERT);
        NoExpertText.Value = best == null
            ? BkLoc.T("online-no-horse")
            : BkLoc.T("online-no-expert", new BkLocHash("horse", best.Name, "tier", BkLoc.T(TierOf(best).ToString())));

        static HorseTiers TierOf(Horse horse) => horse.GetModule<RacingModule>().HorseTier;
    }
}
