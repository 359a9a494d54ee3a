/*
 * Checks that the kits reveal 2, 4 and 6 in rising order of quality, and that kits of one quality
 * are equal: a second Gold kit adds nothing to the three distinct ones.
 */
namespace Klavern.Tests;

public sealed class GeneticKitTests
{
    [Fact]
    public void AKitIsKnownByItsQualityAndABetterOneRevealsMore()
    {
        GeneticKit[] kits = [.. Enum.GetValues<KitQuality>().Select(quality => new PhenotypeKit(quality))];

        Assert.Equal([2, 4, 6], kits.Select(kit => kit.Reveals));
        Assert.Equal(3, kits.Append(new PhenotypeKit(KitQuality.Gold)).Distinct().Count());
    }
}
