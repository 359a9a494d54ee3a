using Klavern.Engine;
using Klavern.Model;

namespace Klavern;

/// <summary>The row that shows what a rank earns at the season's end.</summary>
public sealed class LeaderboardRankRewardRow : UIComponentBase
{
    public ItemIconDisplay IconDisplay = null!;
    public ItemCountDisplay CountDisplay = null!;
    public Text RankRequirementLabel = null!;
    public Text RewardTitle = null!;

    public void SetData(uint rankRequired, Gift reward)
    {
        IconDisplay.SetIcon(reward.SpritePath);
        RewardTitle.Value = BkLoc.T(SeasonTexts.TitleOf(reward));
        CountDisplay.SetCount(reward.CountBeside(RewardTitle.Value));
        RankRequirementLabel.Value = rankRequired switch
        {
            1 => BkLoc.T("rankNumberOneRequired"),
            LeaderboardAssembly.AnyRank => BkLoc.T("rankAnyRequired"),
            _ => BkLoc.T("rankRequired", new BkLocHash("rank", rankRequired.ToGrouped())),
        };
    }
}
