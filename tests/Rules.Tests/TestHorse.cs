/*
 * Builds the horse that the training tests start from. Each call returns a new horse, so a test
 * may change its ages or attributes without touching another test. Its 20 months from adult to
 * peak age and its temper of 2000 enter the expected training gains, so changing them here changes
 * those numbers.
 */
using Klavern.Model;
using Klavern.Stats;

namespace Klavern.Tests;

internal static class TestHorse
{
    /// <summary>A fit horse of ROOKIE tier whose six graded attributes stand at 2000 of 2700; the player knows none of its skills.</summary>
    public static Horse Create() => new()
    {
        ID = "7",
        Name = "Comet",
        Distance = new Range(5, 8),
        RaceTier = HorseTiers.Rookie,
        Attributes = new(HorseRating.GradedAttributes.Select(name => KeyValuePair.Create(name, Attribute(2000, 1000, 2700)))
            .Append(new(HorseAttributes.Form, Attribute(100, 0, 100)))
            .Append(new(HorseAttributes.Energy, Attribute(70, 0, 100)))
            .Append(new(HorseAttributes.Weight, Attribute(999, 100, 1300)))),
        IdealWeight = 999.9,
        Skills = new(new[] { "LeftTurn", "RightTurn", "Dirt", "Grass", "Mudder" }
            .Select(name => KeyValuePair.Create(name, new Skill { Name = name, Level = "great" }))),
        CurrentAgeMonths = 30,
        AdultAgeMonths = 24,
        PeakAgeMonths = 44,
        RetirementAgeMonths = 72,
    };

    /// <summary>
    /// The value comes first, then the bounds, unlike the usual order of minimum, value, maximum.
    /// </summary>
    private static ClampedAttribute<int> Attribute(int value, int minimum, int maximum) => new() { Value = value, Minimum = minimum, Maximum = maximum };
}
