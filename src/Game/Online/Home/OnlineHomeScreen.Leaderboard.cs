using System.Diagnostics;
using Klavern.Engine;
using Klavern.Online;

namespace Klavern;

/// <summary>The tab of the season's ranking.</summary>
public sealed partial class OnlineHomeScreen
{
    public ScrollView LeaderboardScrollView = null!;
    public Node LeaderboardScrollViewParent = null!;
    public Template LeaderboardRowTemplate = null!;
    public Template LeaderboardDividerTemplate = null!;
    public Template LeaderboardRankRewardTemplate = null!;
    public Template LeaderboardUpperTear = null!;
    public Template LeaderboardLowerTear = null!;
    public Text LeaderboardCurrentAsOfTimeLabel = null!;

    private Routine? _pictureRoutine;
    private uint _listedSeason;

    private void RefreshLeaderboard(bool isLastSeason)
    {
        _pictureRoutine?.Stop();
        BkUtils.DeleteChildren(LeaderboardScrollViewParent);
        var season = isLastSeason ? LastSeason : CurrentSeason;
        if (_listedSeason != season.SeasonNumber) LeaderboardScrollView.ScrollToTop();
        _listedSeason = season.SeasonNumber;
        foreach (var line in LeaderboardAssembly.LinesOf(season))
        {
            var row = AddLeaderboardRow(line);
            if (line.IsTornAtTop) LeaderboardUpperTear.Instantiate(row);
            if (line.IsTornAtBottom) LeaderboardLowerTear.Instantiate(row);
        }
        if (Node.ActiveInHierarchy) _pictureRoutine = StartRoutine(UpdateProfilePictures());
        RefreshLeaderboardUpdateTime(isLastSeason);
    }

    private Node AddLeaderboardRow(LeaderboardLine line)
    {
        switch (line)
        {
            case LeaderboardLine.Player player:
                var row = LeaderboardRowTemplate.Instantiate<OnlineLeaderboardRow>(LeaderboardScrollViewParent);
                row.SetData(player.Entry, _listedSeason, player.HasOffColor);
                return row.Node;
            case LeaderboardLine.Reward reward:
                var rewardRow = LeaderboardRankRewardTemplate.Instantiate<LeaderboardRankRewardRow>(LeaderboardScrollViewParent);
                rewardRow.SetData(reward.Rank, reward.Gift);
                return rewardRow.Node;
            case LeaderboardLine.Ranks ranks: return AddDividerRow($"{ranks.First.ToGrouped()} - {ranks.Last.ToGrouped()}", "text-soft");
            case LeaderboardLine.Promotion promotion: return AddDividerRow(WithPoints("promotion-line", promotion.Score), "good");
            case LeaderboardLine.Demotion demotion: return AddDividerRow(WithPoints("demotion-line", demotion.Score), "bad");
            default: throw new UnreachableException();
        }

        static string WithPoints(LocalizationKey key, uint score) => BkLoc.T(key, new BkLocHash("points", score.ToGrouped()));
    }

    private Node AddDividerRow(string message, string tone)
    {
        var divider = LeaderboardDividerTemplate.Instantiate<LeaderboardDivider>(LeaderboardScrollViewParent);
        divider.SetData(message, tone);
        return divider.Node;
    }

    /// <summary>Loads the players' profile pictures, one request in each frame.</summary>
    private IEnumerator<Wait?> UpdateProfilePictures()
    {
        foreach (var row in LeaderboardScrollViewParent.GetComponentsInChildren<OnlineLeaderboardRow>(includeInactive: true))
        {
            if (string.IsNullOrWhiteSpace(row.MyLeaderboardEntry?.ImagePath)) continue;
            row.SetProfilePicture(row.MyLeaderboardEntry.ImagePath);
            yield return Wait.EndOfFrame;
        }
    }

    private void RefreshLeaderboardUpdateTime(bool isLastSeason)
    {
        if (isLastSeason) LeaderboardCurrentAsOfTimeLabel.Value = BkLoc.T("Last Season");
        else if (OnlineState.LastLeaderboardUpdateTime is not { } time) LeaderboardCurrentAsOfTimeLabel.Value = "";
        else LeaderboardCurrentAsOfTimeLabel.Value = BkLoc.T("leaderboard-current-as-of", new BkLocHash("time", SeasonTexts.TimeOfDay(time)));
    }

    private void OnRowSelected(OnlineLeaderboardRow row)
    {
        if (row.IsOwn)
        {
            AudioManager.Instance?.PlayErrorSmall();
            return;
        }
        BkUtils.PunchScale(row.Node);
        AudioManager.Instance?.PlayButtonSound();
        if (row.SeasonNumber != CurrentSeason.SeasonNumber && row.SeasonNumber != LastSeason.SeasonNumber)
        {
            Logger.Error("Should only be able to select current or last season!");
            return;
        }
        _returnsToLastSeason = _isShowingLastSeason;
        OnlinePlayerInfoScreen.Open(row.MyLeaderboardEntry!, row.SeasonNumber);
    }
}
