/*
 * Checks the steps that lead from a horse and a race to its odds. Skill match, fitness and
 * training advantage are tested alone with fixed numbers, then the mapping from a chance to odds
 * and a description. The last test runs the whole chain on a stored horse, so a change in one step
 * shows up in its own test and there as well.
 */
using Klavern.Scheduling;
using Klavern.Stats;

namespace Klavern.Tests;

public class RaceOddsTests
{
    private static readonly HorseSkills Known = new(LeftTurn: 2, RightTurn: 0, Dirt: 1, Grass: 2, Mudder: null);
    private static readonly Range Preferred = new(5, 8);

    /// <summary>
    /// The first row is the base with 0.9. Rain costs 0.1, since the mudder skill is unknown.
    /// Distance 2 lies three below the preferred 5 and costs 0.3. Distance 30 lies 22 above 8 but
    /// costs only 1.0, so the loss has a limit. Conditions left null must not fail.
    /// </summary>
    [Theory]
    [InlineData(6, WeatherConditions.CLEAR, TrackDirections.TURN_LEFT, TrackSurfaces.DIRT, 0.9f)]
    [InlineData(6, WeatherConditions.RAINY, TrackDirections.TURN_LEFT, TrackSurfaces.DIRT, 0.8f)]
    [InlineData(2, WeatherConditions.CLEAR, TrackDirections.TURN_LEFT, TrackSurfaces.DIRT, 0.6f)]
    [InlineData(30, WeatherConditions.CLEAR, TrackDirections.TURN_LEFT, TrackSurfaces.DIRT, -0.1f)]
    [InlineData(6, null, null, null, 0.8f)]
    public void SkillsAndDistanceMatchTheConditions(int distance, WeatherConditions? weather, TrackDirections? direction, TrackSurfaces? surface, float match)
    {
        var conditions = new RaceConditions { Distance = distance, Weather = weather, Direction = direction, Surface = surface };

        Assert.Equal(match, RaceOdds.SkillMatch(Known, Preferred, conditions), 0.0001f);
    }

    /// <summary>
    /// A good form of 70 with a weight offset of -80 ends at the same -0.8 as a form of -50 at the
    /// right weight.
    /// </summary>
    [Theory]
    [InlineData(100, 65, 0, 1.0f)]
    [InlineData(-50, 25, 0, -0.8f)]
    [InlineData(70, 25, -80, -0.8f)]
    public void FormWeightAndEnergyMakeAHorseFit(float form, float energy, int weightOffset, float fitness) =>
        Assert.Equal(fitness, RaceOdds.HorseFitness(form, energy, weightOffset), 0.0001f);

    /// <summary>
    /// The rows follow 1 + (2000 - target) / 300: a target of 1700 gives 2 and one of 3500 gives 1
    /// - 5 = -4. The result is not held at zero.
    /// </summary>
    [Theory]
    [InlineData(1700, 2f)]
    [InlineData(2000, 1f)]
    [InlineData(3500, -4f)]
    public void TrainingCountsAgainstTheField(int target, float advantage) =>
        Assert.Equal(advantage, RaceOdds.TrainingAdvantage(Rating, target), 0.0001f);

    /// <summary>
    /// A target grade of 0 counts as none, like null. The target then lies along the horse's own
    /// range, at the tier's share plus the modifier: 1500 + 1000 * 0.75 = 2250, and with 0.25 more
    /// it reaches 2500.
    /// </summary>
    [Theory]
    [InlineData(3300, 0f, 3300)]
    [InlineData(0, 0f, 2250)]
    [InlineData(null, 0.25f, 2500)]
    public void TheFieldIsAsGoodAsTheRaceSaysOrAsItsTierAsks(int? targetGrade, float modifier, int target)
    {
        var opponents = new RaceOpponents { TargetGrade = targetGrade, PercentAlongRangeModifier = modifier };
        var curve = new Dictionary<RaceTiers, float> { [RaceTiers.PROFESSIONAL] = 0.75f };

        Assert.Equal(target, RaceOdds.TargetRating(Rating, RaceTiers.PROFESSIONAL, opponents, curve));
    }

    /// <summary>
    /// The lower bound of a step belongs to it: 0.095 still gives 19-2, and slightly less gives
    /// 10-1. The descriptions have bounds of their own, so both of these are ON. A negative chance
    /// gets the longest odds and no error.
    /// </summary>
    [Theory]
    [InlineData(0.3f, "1-3", "HEAVYFAVORITE")]
    [InlineData(0.1f, "9-1", "OVER")]
    [InlineData(0.095f, "19-2", "ON")]
    [InlineData(0.0949f, "10-1", "ON")]
    [InlineData(0.01f, "75-1", "LONGSHOT")]
    [InlineData(-1f, "99-1", "NO CHANCE")]
    public void AChanceHasOddsAndADescription(float chance, string odds, string description) =>
        Assert.Equal((odds, description), (RaceOdds.MapToOdds(chance), RaceOdds.MapToDescription(chance)));

    [Fact]
    public void AStoredHorseGetsItsOdds()
    {
        var race = new OfflineRaceEvent
        {
            Conditions = new RaceConditions { Distance = 6, Direction = TrackDirections.TURN_LEFT, Surface = TrackSurfaces.DIRT },
            Opponents = new RaceOpponents { TargetGrade = 2000 },
        };

        // Skills 0.1 + 0.1 + 0.2 + 0.4, fitness 1, training 1: all of it over three and eight.
        Assert.Equal(2.8f / 3 / 8, RaceOdds.GetPercentChanceToWin(TestHorse.Create(), race, new()), 0.0001f);
        // 2.8 / 24 is about 0.117, which falls in the step for 15-2.
        Assert.Equal("15-2", RaceOdds.Of(TestHorse.Create(), race, new()));
    }

    /// <summary>
    /// Every use gets a new rating, so no test can change another's.
    /// </summary>
    private static ClampedAttribute<int> Rating => new() { Value = 2000, Minimum = 1500, Maximum = 2500 };
}
