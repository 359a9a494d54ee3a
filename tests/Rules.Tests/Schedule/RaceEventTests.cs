/*
 * Checks how race events, their requirements and their conditions are read from JSON with short
 * keys, and what they then answer. The keys present decide which class of race is created, and
 * writing must keep that choice intact. The requirement tests compare a record without limits to
 * one with limits, and the last tests cover track speed and the country of a location.
 */
using Klavern.Scheduling;

namespace Klavern.Tests;

public class RaceEventTests
{
    /// <summary>
    /// The key mon makes a monthly race and opp an offline one; with neither, it is a plain race.
    /// </summary>
    [Theory]
    [InlineData("""{"mon":3,"tier":2}""", typeof(MonthlyRaceEvent))]
    [InlineData("""{"opp":{"tgr":4000}}""", typeof(OfflineRaceEvent))]
    [InlineData("""{"id":"cup","loc":46,"prs":{"cash":5}}""", typeof(RaceEvent))]
    public void TheKeysTellTheKindAndComeBack(string json, Type kind)
    {
        var race = KlavernJson.Read<RaceEvent>(json)!;
        var again = KlavernJson.Read<RaceEvent>(KlavernJson.Write(race))!;

        Assert.IsAssignableFrom(kind, race);
        // A plain race needs this extra check, because the assertion before it would also accept a
        // derived class.
        Assert.Equal(kind != typeof(RaceEvent), race is OfflineRaceEvent);
        Assert.Equal(race.GetType(), again.GetType());
        Assert.Equal((race.ID, race.Tier, race.Location, race.Purse?.Cash), (again.ID, again.Tier, again.Location, again.Purse?.Cash));
        Assert.Equal((race as MonthlyRaceEvent)?.Month, (again as MonthlyRaceEvent)?.Month);
    }

    [Fact]
    public void ARaceMadeInCodeIsWrittenLikeOneThatWasRead()
    {
        var race = new RaceEvent { ID = "cup", Conditions = new RaceConditions { Distance = 5 } };

        string json = KlavernJson.Write(race);

        // The speed is worked out and written although nobody set it. Only its first digits are
        // compared. The key mon must be absent, or the race would be read back as a monthly one.
        Assert.Contains("\"spd\":0.81", json);
        Assert.DoesNotContain("\"mon\"", json);
        Assert.Equal(5, KlavernJson.Read<RaceEvent>(json)!.Conditions.Distance);
    }

    [Fact]
    public void RequirementsWithoutLimitsAskForTheTierOnly()
    {
        // Without limits, age, grade and level always pass, but the field still holds at most 11
        // entrants. The tier is checked by default, so a maiden may not enter a rookie race, and
        // no ticket is needed.
        var requirements = KlavernJson.Read<RaceRequirements>("{}")!;

        Assert.True(requirements.CheckAge(99) && requirements.CheckGrade(0) && requirements.CheckLevel(0));
        Assert.Equal((true, false), (requirements.CheckEntrants(11), requirements.CheckEntrants(12)));
        Assert.False(requirements.CheckTier(RaceTiers.ROOKIE, HorseTiers.MAIDEN));
        Assert.True(requirements.CheckTier(RaceTiers.INTRODUCTORY, HorseTiers.NEWCOMER));
        Assert.True(requirements.CheckTier(RaceTiers.GI, HorseTiers.EXPERT));
        Assert.False(requirements.CheckG1Ticket(RaceTiers.GI));
    }

    [Fact]
    public void LimitsIncludeTheirBounds()
    {
        // Setting rtr to false switches the tier check off, so even a newcomer passes for GI. With
        // rtk a ticket is needed for GIII but not for EXPERT. Ages are not cut to whole years
        // here: 4.5 is above 4.
        var requirements = KlavernJson.Read<RaceRequirements>(
            """{"rtr":false,"rtk":true,"lvl":3,"age":{"minValue":3,"maxValue":4},"grd":{"minValue":1000,"maxValue":1999}}""")!;

        Assert.Equal([false, true, true, false], new float[] { 2, 3, 4, 4.5f }.Select(requirements.CheckAge));
        Assert.Equal((true, false), (requirements.CheckGrade(1999), requirements.CheckGrade(2000)));
        Assert.Equal((false, true), (requirements.CheckLevel(2), requirements.CheckLevel(3)));
        Assert.True(requirements.CheckTier(RaceTiers.GI, HorseTiers.NEWCOMER));
        Assert.Equal((false, true), (requirements.CheckG1Ticket(RaceTiers.EXPERT), requirements.CheckG1Ticket(RaceTiers.GIII)));
    }

    /// <summary>
    /// The first row gives only a distance, so the other conditions must fall back to defaults that
    /// still yield a speed and a name. The percentages are rounded to four places, hence the
    /// tolerance.
    /// </summary>
    [Theory]
    [InlineData("""{"dis":5}""", 0.8167, "FastClearSpeed")]
    [InlineData("""{"dis":8,"wea":0,"dir":1,"sur":1,"time":2}""", 0.3067, "SlowClearSpeed")]
    [InlineData("""{"dis":6,"wea":2,"dir":1,"sur":0,"time":0}""", 0.0552, "SlowMudderSpeed")]
    public void ConditionsGiveTheSpeedOfTheTrack(string json, float percent, string text)
    {
        var conditions = KlavernJson.Read<RaceConditions>(json)!;

        Assert.Equal(percent, conditions.SpeedPercent, 0.0001f);
        Assert.Equal(text, conditions.Speed);
    }

    /// <summary>
    /// The rows sit on the edges of the number ranges: 42 to 46 belong to the UAE and 47 starts
    /// Australia. The USA appears on both sides, at 41 and again at 61.
    /// </summary>
    [Theory]
    [InlineData(41, Countries.USA)]
    [InlineData(42, Countries.UAE)]
    [InlineData(46, Countries.UAE)]
    [InlineData(47, Countries.AUSTRALIA)]
    [InlineData(61, Countries.USA)]
    public void LocationsLieInCountries(int location, Countries country) =>
        Assert.Equal(country, LocationHelper.GetCountryFromLocation(location));
}
