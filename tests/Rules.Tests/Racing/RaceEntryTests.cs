/*
 * Checks whether a horse may enter a race, what an online race costs and pays, and how rating and
 * tier are worked out. The qualification tests share one race and change a fresh horse in a single
 * respect, so a failing row points to one rule. The stakes tests read their factors per grade from
 * a small JSON configuration.
 */
using Klavern.Configuration;
using Klavern.Model;
using Klavern.Scheduling;
using HorseTiers = Klavern.Scheduling.HorseTiers;

namespace Klavern.Tests;

public class RaceEntryTests
{
    /// <summary>
    /// Both ranges include their ends, so only two-year-olds with a grade from 2666 to 2999 fit.
    /// </summary>
    private static readonly RaceEvent Race = new()
    {
        Tier = RaceTiers.ROOKIE,
        Requirements = new RaceRequirements { AgeRange = new Range(2, 2), GradeRange = new Range(2666, 2999) },
    };

    /// <summary>
    /// Ages are held in months but the range is in whole years: 36 / 12 = 3 is above 2. A grade of
    /// 3000 is one past the upper end. The month of the last race is counted on the same scale as
    /// the horse's age, so a value equal to the current age means it has raced this month.
    /// </summary>
    public static TheoryData<string, Action<Horse>, bool> Horses => new()
    {
        { "as it is", _ => { }, true },
        { "raced last month", horse => horse.LastRacedMonth = 29, true },
        { "raced this month", horse => horse.LastRacedMonth = 30, false },
        { "too old", horse => horse.CurrentAgeMonths = 36, false },
        { "too good", horse => horse.LetterGrade = 3000, false },
        { "too low", horse => horse.RaceTier = "MAIDEN", false },
        { "tired out", horse => horse.Attributes["ENERGY"].Value = 0, false },
    };

    [Theory, MemberData(nameof(Horses))]
    public void AHorseQualifiesOnlyWhenAllIsWell(string what, Action<Horse> change, bool qualifies)
    {
        var horse = TestHorse.Create();
        change(horse);

        Assert.True(RaceQualification.IsQualified(horse, Race) == qualifies, what);
    }

    [Fact]
    public void TheRaceOfTheMonthCanBeIgnored()
    {
        var horse = TestHorse.Create();
        // This alone would bar the horse, so only the flag can let it in.
        horse.LastRacedMonth = horse.CurrentAgeMonths;

        Assert.True(RaceQualification.IsQualified(horse, Race, ignoreRacedToday: true));
    }

    [Fact]
    public void OnlineStakesFollowTheGrade()
    {
        // Cash goes from 1000 to 1250 in both results. Horseshoes stay at 3, where rounding 3 *
        // 1.25 = 3.75 would give 4. Actions become 12 in the purse but stay at 10 in the fee.
        // Grade D has no factor, so its stakes are unchanged.
        var tuning = KlavernJson.Read<RaceTuningConfiguration>("""{"pmd":{"C":1.25},"fmd":{"C":1.25}}""")!;
        var stakes = new VirtualCurrencyBundle(3, 1000, 10, 100);

        var purse = OnlineStakes.GetPurse(stakes, "C", tuning);
        var fee = OnlineStakes.GetEntryFee(stakes, "C", tuning);

        Assert.Equal((3, 1250, 12, 125), ((int)purse.Horseshoes, (int)purse.Cash, (int)purse.Actions, (int)purse.VersusPoints));
        Assert.Equal((3, 1250, 10, 125), ((int)fee.Horseshoes, (int)fee.Cash, (int)fee.Actions, (int)fee.VersusPoints));
        Assert.Equal(1000u, OnlineStakes.GetPurse(stakes, "D", tuning).Cash.Value);
    }

    [Fact]
    public void TheRatingDropsFractionsAndStandsInForAMissingGrade()
    {
        var horse = TestHorse.Create();
        // The extra 5 must not show in the rating, whose maximum stays at 2700. GradeValue then
        // answers with that maximum and not with the present value of 2000.
        horse.Attributes["SPEED"].Maximum += 5;

        Assert.Equal((2000, 2700), (horse.Rating().Value, horse.Rating().Maximum));
        Assert.Equal(2700, horse.GradeValue());
    }

    /// <summary>
    /// A newcomer's win skips MAIDEN and leads straight to ROOKIE, and EXPERT is the top, so it
    /// leads to itself.
    /// </summary>
    [Theory]
    [InlineData(HorseTiers.NEWCOMER, HorseTiers.ROOKIE)]
    [InlineData(HorseTiers.MAIDEN, HorseTiers.ROOKIE)]
    [InlineData(HorseTiers.PROFESSIONAL, HorseTiers.EXPERT)]
    [InlineData(HorseTiers.EXPERT, HorseTiers.EXPERT)]
    public void AWinLeadsUp(HorseTiers tier, HorseTiers next) => Assert.Equal(next, HorseProgress.GetNextRaceTier(tier));
}
