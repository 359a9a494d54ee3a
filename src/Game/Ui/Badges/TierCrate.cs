using Klavern.Engine;
using Klavern.Offers;

namespace Klavern;

/// <summary>The crate of a card pack, with the grades that may come out of it.</summary>
public sealed class TierCrate : Component
{
    public Image CrateImage = null!;
    public GradeIcon GradeSolo = null!;
    public GradeIcon Grade01 = null!;
    public GradeIcon Grade02 = null!;
    public GradeIcon Grade03 = null!;

    /// <summary>
    /// Shows the crate if any of the prizes is a breeding right or a draw for one. Its badge is the best grade among the rights; what a draw brings is open.
    /// </summary>
    public void ShowPrizes(IReadOnlyList<AwardEnvelope> prizes)
    {
        int? best = prizes.Max(BestGradeOf);
        Node.SetActive(best != null || prizes.Any(prize => prize.Type == AwardTypes.GachaAward));
        SetData(GachaOfferTiers.None, best is { } grade ? [grade] : []);
    }

    /// <summary>The best grade that the stallion of a breeding right can reach; null for every other award.</summary>
    private static int? BestGradeOf(AwardEnvelope envelope) => envelope is { Type: AwardTypes.BreedingContract, Award: BreedingContractAward right }
        ? HorseFinder.FindHorse(right.HorseId)?.GetModule<RacingModule>().OverallRating.Maximum
        : null;

    public void SetData(GachaOfferTiers tier, IReadOnlyList<int>? grades = null)
    {
        foreach (var badge in (GradeIcon[])[GradeSolo, Grade01, Grade02, Grade03]) badge.Node.SetActive(false);
        CrateImage.Sprite = IconManager.GetCrateImage(tier);
        GradeIcon[] badges = grades?.Count switch
        {
            1 => [GradeSolo],
            2 => [Grade01, Grade02],
            3 => [Grade01, Grade02, Grade03],
            _ => [],
        };
        foreach (var (badge, grade) in badges.Zip(grades ?? []))
        {
            badge.Node.SetActive(true);
            badge.SetGrade(new Grade(grade));
        }
    }
}
