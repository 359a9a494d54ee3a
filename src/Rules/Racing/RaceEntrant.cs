using Klavern.Model;
using HorseTiers = Klavern.Scheduling.HorseTiers;

namespace Klavern;

/// <summary>What decides whether a horse may run. Energy is the present value, the grade a grade value.</summary>
public readonly record struct RaceEntrant(bool RacedToday, int YearsOld, int Grade, HorseTiers Tier, int Energy)
{
    public static RaceEntrant Of(Horse horse) => new(
        horse.LastRacedMonth == horse.CurrentAgeMonths,
        horse.CurrentAgeMonths / 12,
        horse.GradeValue(),
        Enum.Parse<HorseTiers>(horse.RaceTier),
        horse.Attributes[HorseAttributes.Energy].Value);
}
