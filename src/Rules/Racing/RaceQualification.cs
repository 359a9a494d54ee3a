using Klavern.Model;
using Klavern.Scheduling;

namespace Klavern;

public static class RaceQualification
{
    public static bool IsQualified(Horse horse, RaceEvent race, bool ignoreRacedToday = false) =>
        IsQualified(RaceEntrant.Of(horse), race, ignoreRacedToday);

    /// <summary>A horse runs once a month, and never without energy.</summary>
    public static bool IsQualified(RaceEntrant horse, RaceEvent race, bool ignoreRacedToday = false) =>
        (ignoreRacedToday || !horse.RacedToday)
        && race.Requirements.CheckAge(horse.YearsOld)
        && race.Requirements.CheckGrade(horse.Grade)
        && race.Requirements.CheckTier(race.Tier, horse.Tier)
        && horse.Energy > 0;
}
