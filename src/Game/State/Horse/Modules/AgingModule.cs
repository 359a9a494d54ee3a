/*
 * Holds ages in months and derives the life stage from them on each read, so a changed age takes
 * effect at once. At exactly AdultAge a horse is already adult.
 */
namespace Klavern;

/// <summary>A horse's age and its stages, all in months of its life.</summary>
public sealed class AgingModule : Module
{
    public const uint ADULT_AGE_MONTHS = 24;
    public const uint RETIREMENT_AGE_MONTHS = 72;
    public static readonly Range PEAK_MONTHS = new(36, 48);

    public uint CurrentAge { get; set; } = ADULT_AGE_MONTHS;
    public uint AdultAge { get; set; } = ADULT_AGE_MONTHS;
    /// <summary>
    /// Drawn anew for each module, so two default modules can differ in peak age.
    /// </summary>
    public uint PeakAge { get; set; } = (uint)SharedRandom.Range(PEAK_MONTHS.MinValue, PEAK_MONTHS.MaxValue + 1);
    public uint RetirementAge { get; set; } = RETIREMENT_AGE_MONTHS;

    public bool IsFoal => CurrentAge < AdultAge;
    public bool IsAdult => !IsFoal;
    /// <summary>
    /// Whole years only: 35 months give 2.
    /// </summary>
    public uint YearsOld => CurrentAge / 12;
}
