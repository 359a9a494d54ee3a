/*
 * Checks the four-part currency bundle: its JSON form, its arithmetic, the choice of its main
 * currency and its display text. Amounts are unsigned, so the arithmetic tests fix what happens at
 * both ends of the range. The tests share Amounts, which unpacks a bundle into a tuple so that all
 * four parts are compared at once.
 */
using System.Globalization;
using System.Text.Json;

namespace Klavern.Tests;

public class CurrencyTests
{
    /// <summary>
    /// The same text is input and expected output, so a row must list its keys in the order of
    /// writing and leave out zeros.
    /// </summary>
    [Theory]
    [InlineData("{}", 0, 0, 0, 0)]
    [InlineData("""{"cash":250}""", 0, 250, 0, 0)]
    [InlineData("""{"horseshoes":1,"cash":2,"actions":3,"vp":4}""", 1, 2, 3, 4)]
    public void ABundleIsWrittenWithoutItsZeros(string json, uint horseshoes, uint cash, uint actions, uint vp)
    {
        var bundle = KlavernJson.Read<VirtualCurrencyBundle>(json)!;

        Assert.Equal((horseshoes, cash, actions, vp), Amounts(bundle));
        Assert.Equal(json, KlavernJson.Write(bundle));
    }

    /// <summary>
    /// A negative amount, a text and a bare number in place of an object are each refused with a
    /// JsonException.
    /// </summary>
    [Theory]
    [InlineData("""{"cash":-1}""")]
    [InlineData("""{"cash":"much"}""")]
    [InlineData("5")]
    public void WhatIsNoBundleIsRefused(string json) =>
        Assert.Throws<JsonException>(() => KlavernJson.Read<VirtualCurrencyBundle>(json));

    [Fact]
    public void AmountsRoundToEvenAndStopAtTheEnds()
    {
        // Halving 25 gives 12.5 and halving 3 gives 1.5; both go to the even neighbour, 12 and 2.
        // Results outside the range of uint stop at 0 or uint.MaxValue instead of wrapping, so 10
        // - 11 is 0.
        var bundle = new VirtualCurrencyBundle(10, 25, 3, 0);

        Assert.Equal((5u, 12u, 2u, 0u), Amounts(bundle * 0.5));
        Assert.Equal((0u, 0u, 0u, 0u), Amounts(bundle * -1));
        Assert.Equal((uint.MaxValue, uint.MaxValue, uint.MaxValue, 0u), Amounts(bundle * 1e12));
        Assert.Equal((uint.MaxValue, 26u, 3u, 0u), Amounts(bundle + new VirtualCurrencyBundle(uint.MaxValue, 1, 0, 0)));
        Assert.Equal((0u, 24u, 3u, 0u), Amounts(bundle - new VirtualCurrencyBundle(11, 1, 0, 0)));
    }

    /// <summary>
    /// A tie goes to the earlier currency in the order horseshoes, cash, actions, vp, which is why
    /// 5 cash beats 5 actions and an empty bundle answers horseshoes.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 0, 0, "horseshoes")]
    [InlineData(10, 10, 0, 0, "horseshoes")]
    [InlineData(0, 5, 5, 0, "cash")]
    [InlineData(6, 6, 6, 7, "vp")]
    public void TheLargestAmountIsThePrimaryOne(uint horseshoes, uint cash, uint actions, uint vp, string name) =>
        Assert.Equal(name, new VirtualCurrencyBundle(horseshoes, cash, actions, vp).GetPrimaryCurrency().Name);

    [Fact]
    public void CurrenciesOfDifferentKindsAreNeverEqual()
    {
        Assert.Equal(new Cash(5), new Cash(5));
        Assert.False(new Cash(5).Equals(new Horseshoes(5)));
        // The conversion to int keeps the 32 bits, so the largest amount turns into -1 and does
        // not throw.
        Assert.Equal(-1, (int)new Cash(uint.MaxValue));
    }

    [Fact]
    public void TheTextOfABundleIsForDisplay()
    {
        // The thousands separator comes from the current culture, so it is set before the text is
        // made.
        CultureInfo.CurrentCulture = CultureInfo.GetCultureInfo("en-US");

        Assert.Equal("HS: 1,000 / Cash: 0 / VS: 20 / Actions: 3", new VirtualCurrencyBundle(1000, 0, 3, 20).ToString());
    }

    private static (uint, uint, uint, uint) Amounts(VirtualCurrencyBundle bundle) =>
        (bundle.Horseshoes, bundle.Cash, bundle.Actions, bundle.VersusPoints);
}
