/*
 * Checks the integer Range, with its bounds, growth and random creation, and the weights of
 * PreferenceArray. Expected values are worked out by hand, except for random ranges, which are
 * sampled and tested for their limits. Both types are changed in place by some calls, so the tests
 * read the object again afterwards.
 */
namespace Klavern.Tests;

public class RangeTests
{
    [Fact]
    public void BothBoundsBelongToARange()
    {
        var range = new Range(3, 7);
        Assert.Equal([true, true, false], [range.IsInRange(3), range.IsInRange(7), range.IsInRange(8)]);
        Assert.Equal([true, false, false], [range.IsInRange(7f), range.IsInRange(7.01f), range.IsInRange(float.NaN)]);
        Assert.Equal([2, 2, 0], [range.DistanceOutside(1), range.DistanceOutside(9), range.DistanceOutside(5)]);
        Assert.Equal((4, 5, "3 - 7"), (range.Size, range.Average(), range.ToString()));
        // The middle is -2.5 and -3 is wanted; plain integer division of -5 by 2 would give -2.
        Assert.Equal(-3, new Range(-4, -1).Average());
        // 5 lies inside, so the range reaches both below and above it; at a bound one side is
        // empty.
        Assert.True(range < 5 && range > 5 && !(range < 3) && !(range > 7));
        Assert.Equal(new Range(3, 7).GetHashCode(), range.GetHashCode());
        Assert.Equal(new Range(3, 7), range);
    }

    [Fact]
    public void ExpandingSpendsWhatTheTopCannotTake()
    {
        // Of the 5, the top takes 2 and the bottom the odd 3.
        Assert.Equal(new Range(7, 22), new Range(10, 20).Expand(5));
        var range = new Range(95, 98);
        // The top has room for 2 of the 10, so the bottom takes 8: 95 - 8 = 87. The result is what
        // found no room.
        Assert.Equal(0, range.ClampedExpand(10, 0, 100));
        Assert.Equal(new Range(87, 100), range);
    }

    [Fact]
    public void ARandomRangeStaysInside()
    {
        Assert.Equal(new Range(4, 5), Range.RandomRange(5, 5));
        Assert.Throws<ArgumentOutOfRangeException>(() => Range.RandomRange(5, 4));
        Assert.All(Enumerable.Range(0, 100).Select(_ => Range.RandomRange(1, 4)),
            range => Assert.True(1 <= range.MinValue && range.MinValue <= range.MaxValue && range.MaxValue < 4));
    }

    [Fact]
    public void WeightsKeepASumOfOne()
    {
        var weights = new PreferenceArray(typeof(TestChoice)) { [0] = 1 };
        // Four even weights of 0.25 become 1.75 in sum once the first is 1, hence 1 / 1.75 and
        // 0.25 / 1.75.
        Assert.Equal([0.57143f, 0.14286f, 0.14286f, 0.14286f], weights.Preferences.Select(weight => MathF.Round(weight, 5)));
        // NaN counts as 0.5 here: 0.5 / 1.5 and 1 / 1.5.
        Assert.Equal([1 / 3f, 2 / 3f], new PreferenceArray(typeof(TestChoice), [float.NaN, 1]).Preferences);

        var even = new PreferenceArray(typeof(TestChoice), [0.5f, 0.5f]);
        // A roll of exactly 1 lies past the last weight and falls back to index 0.
        Assert.Equal([0, 1, 0], [even.DeterminePreference(0.49f), even.DeterminePreference(0.99999f), even.DeterminePreference(1)]);
        Assert.Equal("{\"preferences\":[0.5,0.5]}", KlavernJson.Write(even));
        Assert.Throws<NotSupportedException>(() => new PreferenceArray(typeof(int)));
    }

    private enum TestChoice { A, B, C, D }
}
