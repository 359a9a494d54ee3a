using Klavern.Engine;
using Klavern.Model;

namespace Klavern;

/// <summary>The prize for all tasks of an event: money, a breeding right, a draw for one, or several of them.</summary>
public sealed class FeatureButtonRewards : LiveEventCard
{
    public Node VirtualCurrencyContainer = null!;
    public TierCrate RewardTierCrate = null!;
    public Text Description = null!;

    public void SetData(Quest quest)
    {
        MyQuest = quest;
        Description.Value = BkLoc.T(quest.InfoLong);
        RewardTierCrate.ShowPrizes(quest.Awards);
        foreach (var envelope in quest.Awards.Where(envelope => envelope.Type == AwardTypes.VirtualCurrencyBundle))
        {
            VirtualCurrencyContainer.SetActive(true);
            ShowAward(envelope);
        }
        ShowStatus();
    }
}
