using Klavern.Engine;
using Klavern.Model;
using Klavern.Offers;

namespace Klavern;

/// <summary>The prize for all tasks of an event: money, a breeding right, a draw for one, or several of them.</summary>
public sealed class FeatureButtonRewards : LiveEventCard
{
    public Node VirtualCurrencyContainer = null!;
    public TierCrate RewardTierCrate = null!;
    public Text Description = null!;

    /// <summary>The best grade that the stallion of a breeding right can reach; null for every other award.</summary>
    public static int? BestGradeOf(AwardEnvelope envelope) => envelope is { Type: "breedingContract", Award: BreedingContractAward right }
        ? HorseFinder.FindHorse(right.HorseId)?.GetModule<RacingModule>().OverallRating.Maximum
        : null;

    public void SetData(Quest quest)
    {
        MyQuest = quest;
        Description.Value = BkLoc.T(quest.InfoLong);
        foreach (var envelope in quest.Awards)
        {
            int? grade = BestGradeOf(envelope);
            if (grade != null || envelope.Type == "gachaAward")
            {
                RewardTierCrate.Node.SetActive(true);
                RewardTierCrate.SetData(GachaOfferTiers.None, grade is { } known ? [known] : []);
            }
            if (envelope.Type != "vcBundle") continue;
            VirtualCurrencyContainer.SetActive(true);
            ShowAward(envelope);
        }
        ShowStatus();
    }
}
