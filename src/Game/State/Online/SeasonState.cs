using Klavern.Model.Online;
using Klavern.Offers;

namespace Klavern;

/// <summary>A week of online racing. Its three parts arrive apart, so any of them can be missing; each update replaces one.</summary>
public sealed class SeasonState(uint seasonNumber)
{
    private List<Lobby> _lobbies = [];
    private List<LeaderboardEntry> _topLeaderboard = [];
    private List<LeaderboardEntry> _relativeLeaderboard = [];

    public uint SeasonNumber { get; } = seasonNumber;

    /// <summary>The season's start and end; null until its dates have arrived.</summary>
    public BkDateTime? SeasonStart { get; private set; }
    public BkDateTime? SeasonEnd { get; private set; }
    public List<Lobby> Lobbies => [.. _lobbies];
    public OfferModule? SeasonalOfferList { get; private set; }
    public OrderedDictionary<DayOfWeek, OfferModule> DailyOfferList { get; private set; } = [];

    /// <summary>The rewards by final rank.</summary>
    public OrderedDictionary<uint, Gift> RankRewards { get; private set; } = [];

    /// <summary>The awards for versus points won during the season.</summary>
    public List<ThresholdAward> ThresholdAwards { get; private set; } = [];
    public VersusPoints MaxAward { get; private set; } = new();

    // Who moves up and down, by score, rank and percentage. A limit that is null does not exist on the player's level.
    public VersusPoints? LowestScorePromoted { get; private set; }
    public uint? LastPromotedRank { get; private set; }
    public float? PromotionPercentile { get; private set; }
    public VersusPoints? GreatestScoreDemoted { get; private set; }
    public uint? FirstDemotedRank { get; private set; }
    public float? DemotionPercentile { get; private set; }

    public bool HasLeaderboard { get; private set; }
    public List<LeaderboardEntry> TopLeaderboard => [.. _topLeaderboard];

    /// <summary>The leaderboard's entries around the player, his own first.</summary>
    public List<LeaderboardEntry> RelativeLeaderboard => [.. _relativeLeaderboard];
    public LeaderboardEntry? PlayerLeaderboardEntry => _relativeLeaderboard.FirstOrDefault();
    public uint MaxRank { get; private set; }
    public Horse? LeaderHorse { get; private set; }

    /// <summary>The player's place as a share: 1 for the first place down to 0 for the last.</summary>
    public float PlayerPercentile => PlayerLeaderboardEntry switch
    {
        null => 0,
        var entry when MaxRank > 1 => ((float)MaxRank - entry.Position) / ((float)MaxRank - 1),
        var entry => MaxRank == 1 && entry.Position == 1 ? 1 : 0,
    };

    public Lobby? GetLobby(string id) => _lobbies.Find(lobby => lobby.ID == id);

    /// <summary>Takes over the dates, races, offers and rewards. The races are new objects afterwards, without their entrants.</summary>
    /// <exception cref="ArgumentException">It belongs to another season, as with the other updates.</exception>
    public void Update(Online.GlobalSeasonState state)
    {
        EnsureSameSeason(state.SeasonNumber);
        (SeasonStart, SeasonEnd, _lobbies) = (state.SeasonStart, state.SeasonEnd, state.Lobbies);
        (RankRewards, SeasonalOfferList, DailyOfferList) = (state.RankRewards, state.SeasonalOfferList, state.DailyOfferList);
    }

    public void Update(Online.LevelSeasonState state)
    {
        EnsureSameSeason(state.SeasonNumber);
        (ThresholdAwards, MaxAward) = (state.ThresholdAwards, state.MaxAward);
        (PromotionPercentile, DemotionPercentile) = (state.PromotionPercentile, state.DemotionPercentile);
        (LastPromotedRank, FirstDemotedRank) = (state.LastPromotedRank, state.FirstDemotedRank);
        LowestScorePromoted = state.LowestScorePromoted is { } promoted ? new VersusPoints(promoted) : null;
        GreatestScoreDemoted = state.GreatestScoreDemoted is { } demoted ? new VersusPoints(demoted) : null;
    }

    public void Update(Online.LeaderboardSeasonState state)
    {
        EnsureSameSeason(state.SeasonNumber);
        (_topLeaderboard, _relativeLeaderboard) = (state.TopLeaderboard, state.RelativeLeaderboard);
        (MaxRank, LeaderHorse, HasLeaderboard) = (state.MaxRank, state.LeaderHorse, true);
    }

    private void EnsureSameSeason(uint number)
    {
        if (number != SeasonNumber) throw new ArgumentException($"Attempting to update season number {SeasonNumber} with info from season {number}.");
    }
}
