using System.Text.Json.Serialization;

namespace Klavern;

/// <summary>An interval of whole numbers, both bounds included. Nothing keeps the bounds in order.</summary>
[method: JsonConstructor]
public class Range(int minValue, int maxValue)
{
    public Range(Range other) : this(other.MinValue, other.MaxValue) { }

    [JsonPropertyName("minValue")]
    public int MinValue { get; set; } = minValue;

    [JsonPropertyName("maxValue")]
    public int MaxValue { get; set; } = maxValue;

    public int Size => MaxValue - MinValue;

    public int GetMinValue() => MinValue;
    public int GetMaxValue() => MaxValue;

    public bool IsInRange(int value) => MinValue <= value && value <= MaxValue;
    public bool IsInRange(float value) => (float)MinValue <= value && value <= (float)MaxValue;

    public int Average() => MinValue + (MaxValue - MinValue) / 2;

    public int DistanceOutside(int value) =>
        value < MinValue ? MinValue - value :
        value > MaxValue ? value - MaxValue : 0;

    /// <summary>A random part of the given interval; its upper bound stays below the given one.</summary>
    public static Range RandomRange(int minimumPossible, int maximumPossible)
    {
        if (maximumPossible < minimumPossible)
            throw new ArgumentOutOfRangeException(nameof(maximumPossible), "Minimum must be less than maximum.");
        var random = SharedRandom.NewSource();
        int min = random.Next(minimumPossible, maximumPossible);
        return min == maximumPossible
            ? new Range(maximumPossible - 1, maximumPossible)
            : new Range(min, random.Next(min, maximumPossible));
    }

    /// <summary>Widens this range; the larger half of an odd amount goes below.</summary>
    public Range Expand(int expansionAmount)
    {
        MaxValue += expansionAmount / 2;
        MinValue -= expansionAmount - expansionAmount / 2;
        return this;
    }

    /// <summary>Cuts this range and returns how much it lost at the top.</summary>
    public int Clamp(int min, int max)
    {
        int excess = Math.Max(0, MaxValue - max);
        MaxValue -= excess;
        MinValue = Math.Max(MinValue, min);
        return excess;
    }

    /// <summary>Expands within bounds: what is cut at the top is spent again. Returns what could not be spent.</summary>
    public int ClampedExpand(int expansionAmount, int min, int max)
    {
        while (expansionAmount > 0)
        {
            int rest = Expand(expansionAmount).Clamp(min, max);
            if (rest == expansionAmount) break;
            expansionAmount = rest;
        }
        return expansionAmount;
    }

    public override string ToString() => FormattableString.Invariant($"{MinValue} - {MaxValue}");

    public override bool Equals(object? other) =>
        other is Range range && range.MinValue == MinValue && range.MaxValue == MaxValue;

    public override int GetHashCode() => HashCode.Combine(MinValue, MaxValue, Size);

    // A range is less than what lies above its lower bound and greater than what lies below its
    // upper one, so it can be both at once.
    public static bool operator <(Range range, Range other) => range.MinValue < other.MinValue;
    public static bool operator >(Range range, Range other) => range.MaxValue > other.MaxValue;
    public static bool operator <(Range range, double value) => range.MinValue < value;
    public static bool operator >(Range range, double value) => range.MaxValue > value;
    public static bool operator <(double value, Range range) => range > value;
    public static bool operator >(double value, Range range) => range < value;
}
