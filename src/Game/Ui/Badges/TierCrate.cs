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
