/*
 * Reads small JSON settings and checks the values looked up in them, above all what comes back
 * when an entry is missing.
 */
using Klavern.Configuration;
using Klavern.Scheduling;

namespace Klavern.Tests;

public class RuntimeConfigurationTests
{
    /// <summary>
    /// Entries are tried in written order and the first threshold not above the grade wins: 4500
    /// skips 5000 and takes 1.5 at 4000. With 3000 written first it gets 1.2, so tables must run
    /// downwards. Below them all, or without a table, the result is 1.0.
    /// </summary>
    [Theory]
    [InlineData("""{"5000":2.0,"4000":1.5,"3000":1.2}""", 4500, 1.5)]
    [InlineData("""{"5000":2.0,"4000":1.5,"3000":1.2}""", 5999, 2.0)]
    [InlineData("""{"5000":2.0,"4000":1.5,"3000":1.2}""", 3000, 1.2)]
    [InlineData("""{"5000":2.0,"4000":1.5,"3000":1.2}""", 2500, 1.0)]
    [InlineData("""{"3000":1.2,"4000":1.5}""", 4500, 1.2)]
    [InlineData("null", 4500, 1.0)]
    public void TheFirstThresholdReachedGivesTheMultiplier(string table, int grade, double multiplier) =>
        Assert.Equal(multiplier, KlavernJson.Read<RuntimeConfiguration>($$"""{"trainingCostMultipliers":{{table}}}""")!.GetTrainingCostMultiplier(grade));

    [Fact]
    public void BreedingRightsHaveValuesByLetter()
    {
        var configured = KlavernJson.Read<RuntimeConfiguration>("""{"rightsSellValues":{"B+":40},"rightsRenewValues":{"B+":90}}""")!;

        // Letters are case-sensitive, and an unknown one sells for 0.
        Assert.Equal((40u, 0u), (configured.GetBreedingRightSellValue("B+"), configured.GetBreedingRightSellValue("b+")));
        // Without an entry, renewing costs 999,999,999 rather than nothing.
        Assert.Equal((90u, 999_999_999u), (configured.GetBreedingRightRenewValue("B+"), new RuntimeConfiguration().GetBreedingRightRenewValue("B+")));
    }

    [Fact]
    public void RaceTuningIsKeyedByTierNamesAndLetters()
    {
        var tuning = KlavernJson.Read<RaceTuningConfiguration>("""{"otc":{"GII":0.75},"pmd":{"C":1.25}}""")!;

        Assert.Equal(0.75f, tuning.TrainingCurve[RaceTiers.GII]);
        // A missing letter means a factor of 1, and the purse table does not touch the entry fee.
        Assert.Equal((1.25, 1, 1), (tuning.GetPurseModifier("C"), tuning.GetPurseModifier("D"), tuning.GetEntryFeeModifier("C")));
        Assert.Contains("""{"GII":0.75}""", KlavernJson.Write(tuning));
    }
}
