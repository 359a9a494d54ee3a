using Klavern.Configuration;

namespace Klavern.Scheduling;

/// <summary>
/// The races of all modules, found by id or by month and tier. A race id may occur once only.
/// A module that is not active when somebody looks a race up leaves the schedule for good.
/// </summary>
public sealed class MasterSchedule : ModuleCollection<ScheduleModule>
{
    private readonly Dictionary<string, RaceEvent> _racesById = [];
    private readonly Dictionary<(Months, RaceTiers), List<MonthlyRaceEvent>> _monthlyRaces = [];

    public MasterSchedule() { }

    public MasterSchedule(List<ScheduleModule> modules) : base(modules) { }

    public MasterSchedule(ModuleCollection<ScheduleModule> other) : base(other) { }

    public override void Rebuild()
    {
        _racesById.Clear();
        _monthlyRaces.Clear();
        foreach (var race in Modules.SelectMany(module => module.Races))
        {
            _racesById.Add(race.ID, race);
            if (race is not MonthlyRaceEvent monthly) continue;

            if (!_monthlyRaces.TryGetValue((monthly.Month, monthly.Tier), out var races))
                _monthlyRaces[(monthly.Month, monthly.Tier)] = races = [];
            races.Add(monthly);
        }
    }

    public RaceEvent? Fetch(string id) => Fetch(id, BkDateTime.Now);

    public RaceEvent? Fetch(string id, BkDateTime now)
    {
        ValidateModules(now);
        return _racesById.GetValueOrDefault(id);
    }

    public List<MonthlyRaceEvent> FindMonthlyRaces(Months month, RaceTiers tier) => FindMonthlyRaces(month, tier, BkDateTime.Now);

    public List<MonthlyRaceEvent> FindMonthlyRaces(Months month, RaceTiers tier, BkDateTime now)
    {
        ValidateModules(now);
        return [.. _monthlyRaces.GetValueOrDefault((month, tier), [])];
    }
}
