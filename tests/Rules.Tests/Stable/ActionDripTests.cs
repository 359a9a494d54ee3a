/*
 * Checks how action points return with time, how long they take to fill up, and what an action
 * costs.
 */
using Klavern.Configuration;

namespace Klavern.Tests;

public class ActionDripTests
{
    private static readonly BkDateTime Ten = new(2030, 6, 1, 10, 0, 0);

    /// <summary>
    /// An interval has to be exceeded before its point counts: exactly 10 minutes give none and 120
    /// give 11, while 25 give 2 and leave 5 minutes running.
    /// </summary>
    [Theory]
    [InlineData(25, 600, 2, 20)]
    [InlineData(10, 600, 0, 0)]
    [InlineData(120, 600, 11, 110)]
    [InlineData(-5, 600, 0, 0)]
    [InlineData(25, 0, 0, 0)]
    [InlineData(25, -1, 0, 0)]
    public void PointsComeBackOneIntervalAfterTheOther(int minutesLater, double interval, uint points, int minutesOfLastDrip) =>
        Assert.Equal((points, Ten.AddMinutes(minutesOfLastDrip)), ActionDrip.Collect(Ten, interval, Ten.AddMinutes(minutesLater)));

    /// <summary>
    /// From 4 points, eight drips lead to 12: 120 + 7 × 600 = 4320 seconds. At 11 one drip is left,
    /// at 12 none, hence null.
    /// </summary>
    [Theory]
    [InlineData(4u, 4320L)]
    [InlineData(11u, 120L)]
    [InlineData(12u, null)]
    public void TheReminderComesWhenThePointsAreFull(uint actions, long? seconds) =>
        Assert.Equal(seconds, ActionDrip.GetRechargeDelay(actions, cap: 10, secondsUntilDrip: 120, secondsBetweenDrips: 600));

    [Fact]
    public void AnActionWithoutAPriceIsFree()
    {
        var configuration = new RuntimeConfiguration { ActionCosts = new() { [ActionTypes.BreedAction] = 3 } };

        Assert.Equal((3u, 0u), (ActionDrip.GetCost(configuration, ActionTypes.BreedAction), ActionDrip.GetCost(configuration, ActionTypes.TrainHorseAction)));
    }
}
