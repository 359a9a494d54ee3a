/*
 * Checks how many picks a wager type accepts and what a wager costs, on wagers that With builds.
 */
using static Klavern.WagerTypes;

namespace Klavern.Tests;

public class WagerTests
{
    /// <summary>
    /// Counts from 0 to 5 are tried, so a list is exact: an exacta takes 2 and refuses 0, 1, 3, 4
    /// and 5.
    /// </summary>
    [Theory]
    [InlineData(new[] { WIN, PLACE, SHOW, WIN_PLACE }, new[] { 1, 2, 3, 4, 5 })]
    [InlineData(new[] { EXACTA, EXACTA_BOX }, new[] { 2 })]
    [InlineData(new[] { TRIFECTA, TRIFECTA_BOX }, new[] { 3 })]
    [InlineData(new[] { SUPERFECTA, SUPERFECTA_BOX }, new[] { 4 })]
    public void ATypeAsksForItsNumberOfPicks(WagerTypes[] types, int[] validPicks) =>
        Assert.All(types, type => Assert.Equal(validPicks, Enumerable.Range(0, 6).Where(picks => With(type, picks).IsValid)));

    /// <summary>
    /// Without a pick the cost is still one amount, 1000.
    /// </summary>
    [Theory]
    [InlineData(0, 1000, " ")]
    [InlineData(1, 1000, " 1")]
    [InlineData(3, 3000, " 1,2,3")]
    public void EachPickCostsTheAmount(int picks, double cost, string list) =>
        Assert.Equal((cost, list), (With(WIN, picks).TotalWagerCost, With(WIN, picks).GetCommaListOfHorseIds()));

    /// <summary>
    /// Three picks give the horses "1", "2" and "3". No amount is set, so the costs above rest on
    /// the default.
    /// </summary>
    private static Wager With(WagerTypes type, int picks) => new() { WagerType = type, HorseIds = [.. Enumerable.Range(1, picks).Select(post => $"{post}")] };
}
