using Klavern.Scheduling;

namespace Klavern;

/// <summary>The races that a horse can run, from the schedule in force.</summary>
public static class ScheduleHelper
{
    private static MasterSchedule Schedule => ConfigurationManager.Schedule;

    public static List<MonthlyRaceEvent> GetRaces(Months month, RaceTiers tier) => Schedule.FindMonthlyRaces(month, tier);

    public static List<MonthlyRaceEvent> GetRaces(Months month, HorseTiers tier) =>
        [.. TierRemapper.ToQualifiedTiers(tier).SelectMany(raceTier => GetRaces(month, raceTier))];

    public static List<MonthlyRaceEvent> GetTrophyRaces(Months month) =>
        [.. GetRaces(month, RaceTiers.GIII), .. GetRaces(month, RaceTiers.GII), .. GetRaces(month, RaceTiers.GI)];

    public static RaceEvent? GetRaceByID(string id) => Schedule.Fetch(id);

    /// <summary>Whether a race of this game month has that name. Live events have races of their own.</summary>
    public static bool IsOfTheMonth(string raceName) =>
        Enum.GetValues<RaceTiers>().Any(tier => GetRaces((Months)User.Game.Month, tier).Exists(race => race.Name == raceName));

    /// <summary>The races of this game month that the horse may enter; none once it has run.</summary>
    public static List<MonthlyRaceEvent> GetQualifiedRaces(Horse horse) =>
        GetRaces((Months)User.Game.Month, horse.GetModule<RacingModule>().HorseTier).FindAll(race => HorseUtils.IsHorseQualifiedForRace(horse, race));

    /// <summary>The race of this month in which the horse has the best chance; of equal chances the one that pays more cash.</summary>
    public static MonthlyRaceEvent? GetRecommendedRace(Horse horse) =>
        RaceAdvice.Recommend(GetQualifiedRaces(horse), User.Wallet.Cash, race => GetPercentChanceToWin(horse, race));

    public static float GetPercentChanceToWin(Horse horse, OfflineRaceEvent race) =>
        RaceDifficultyAssessor.GetPercentChanceToWin(horse.GetModule<RacingModule>(), race);
}
