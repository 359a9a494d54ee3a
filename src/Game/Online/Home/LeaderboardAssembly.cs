using Klavern.Model.Online;
using Klavern.Online;

namespace Klavern;

/// <summary>
/// Makes one list of the two slices that the server sends, the top and the player's neighbours, and threads the
/// promotion line, the demotion line and the rank rewards through it.
/// </summary>
public sealed class LeaderboardAssembly
{
    /// <summary>The rank of the reward that everybody gets.</summary>
    public const uint AnyRank = 500000;

    private readonly SeasonState _season;
    private readonly List<LeaderboardLine> _lines = [];
    /// <summary>The last rank above the promotion and the demotion line; null once the line is in the list.</summary>
    private uint? _promotionBound, _demotionBound;
    /// <summary>The last rank that the list covers so far.</summary>
    private uint _lastRank;
    private LeaderboardLine? _lastRow;
    private bool _isTearInProgress;

    private LeaderboardAssembly(SeasonState season) =>
        (_season, _promotionBound, _demotionBound) = (season, season.LastPromotedRank, season.FirstDemotedRank - 1);

    public static List<LeaderboardLine> LinesOf(SeasonState season)
    {
        var assembly = new LeaderboardAssembly(season);
        var entries = season.TopLeaderboard.UnionBy(season.RelativeLeaderboard, entry => entry.Position).OrderBy(entry => entry.Position);
        foreach (var (i, entry) in entries.Index())
        {
            assembly.BridgeTo(entry.Position);
            assembly.AddPlayer(entry, hasOffColor: i % 2 == 0);
        }
        if (assembly._lines.Count == 0) return [];
        assembly.AddLinesAbove(uint.MaxValue);
        assembly.AddGiftsWithDividers(uint.MaxValue);
        return assembly._lines;
    }

    private void BridgeTo(uint position)
    {
        bool hasLine = AddLinesAbove(position);
        if (_lastRank == 0) return;
        AddGiftsWithDividers(position - 1);
        if (!hasLine) AddRanksUpTo(position - 1);
    }

    /// <returns>Whether there was one.</returns>
    private bool AddLinesAbove(uint position)
    {
        bool promotes = _promotionBound < position, demotes = _demotionBound < position;
        if (promotes ? _lastRank + 1 < _promotionBound : demotes && _lastRank < _demotionBound) TearBottomOfLastRow();
        if (promotes) AddLine(ref _promotionBound, new LeaderboardLine.Promotion(_season.LowestScorePromoted?.Value ?? 0));
        if (demotes) AddLine(ref _demotionBound, new LeaderboardLine.Demotion(_season.GreatestScoreDemoted?.Value ?? 0));
        return promotes || demotes;
    }

    private void AddLine(ref uint? bound, LeaderboardLine line)
    {
        AddGiftsWithDividers(bound!.Value);
        AddRanksUpTo(bound.Value);
        Add(line);
        bound = null;
    }

    private void AddPlayer(LeaderboardEntry entry, bool hasOffColor)
    {
        var row = new LeaderboardLine.Player(entry, hasOffColor) { IsTornAtTop = _isTearInProgress };
        _isTearInProgress = false;
        Add(row);
        if (_season.RankRewards.TryGetValue(entry.Position, out var gift))
        {
            TearBottomOfLastRow();
            Add(new LeaderboardLine.Reward(entry.Position, gift));
        }
        (_lastRank, _lastRow) = (entry.Position, row);
    }

    /// <summary>The rewards for a rank, each below the last row that earns it.</summary>
    private void AddGiftsWithDividers(uint lastRank)
    {
        foreach (var (rank, gift) in _season.RankRewards.Where(reward => reward.Key > _lastRank && reward.Key <= lastRank).OrderBy(reward => reward.Key))
        {
            if (rank != AnyRank) AddRanksUpTo(rank);
            Add(new LeaderboardLine.Reward(rank, gift));
        }
    }

    private void AddRanksUpTo(uint rank)
    {
        if (rank <= _lastRank) return;
        Add(new LeaderboardLine.Ranks(_lastRank + 1, rank));
        _lastRank = rank;
    }

    private void TearBottomOfLastRow()
    {
        _lastRow?.IsTornAtBottom = true;
        _isTearInProgress = true;
    }

    private void Add(LeaderboardLine line) => _lines.Add(_lastRow = line);
}
