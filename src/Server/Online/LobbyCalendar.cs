using System.Globalization;
using Klavern.Model.Online;
using Klavern.Scheduling;

namespace Klavern.Server;

/// <summary>When online races are run, and what they are. A lobby follows from its minute of the season alone and is never stored.</summary>
/// <param name="isBrisk">For developers: shorter waits, and every kind of race within half an hour.</param>
internal sealed class LobbyCalendar(Companions companions, bool isBrisk)
{
    public const int Runners = 12;

    private const int MinutesOfASeason = 7 * 24 * 60, DiamondMinuteOfTheDay = 19 * 60 + 30;

    /// <summary>How many coming races the programme holds: the game lists the next 48, and may hold the list for half an hour.</summary>
    private const int RacesAhead = 60;

    private sealed record Kind(RaceTiers Tier, uint Purse, uint Fee, string[] Names, uint? Level = null);

    private static readonly Kind
        Ordinary = new(RaceTiers.EXPERT, 200, 100, ["Stakes", "Handicap", "Salver", "Challenge"]),
        GradeThree = new(RaceTiers.GIII, 400, 200, ["Shield"]),
        GradeTwo = new(RaceTiers.GII, 800, 400, ["Memorial"]),
        GradeOne = new(RaceTiers.GI, 2000, 800, ["Championship", "Crown"]),
        Diamond = new(RaceTiers.GII, 800, 200, ["Invitational"], Level: 3);

    private static readonly string[] Titles =
    [
        "Harvest", "Copper", "Lantern", "Ember", "Meadow", "Firefly", "Blossom", "Equinox", "Solstice", "Liberty", "Orchard", "Compass",
        "Starling", "Heather", "Windmill", "Granite", "Marigold", "Harbour", "Thistle", "Sapphire", "Swallow", "Bramble", "Cascade", "Clover",
    ];

    private int MinutesApart => isBrisk ? 3 : 5;
    private int MinutesOpen => isBrisk ? 2 : 5;

    /// <summary>Within this time of the player's entry the field is full, unless the race is off sooner.</summary>
    public TimeSpan FillingTime => TimeSpan.FromSeconds(isBrisk ? 55 : 150);

    public Lobby? Find(string id) =>
        id.Split('-') is [var first, var second]
        && ushort.TryParse(first, NumberStyles.None, CultureInfo.InvariantCulture, out ushort season)
        && int.TryParse(second, NumberStyles.None, CultureInfo.InvariantCulture, out int minute)
        && minute is > 0 and < MinutesOfASeason && minute % MinutesApart == 0 && At(season, minute) is var lobby && lobby.ID == id ? lobby : null;

    /// <summary>The big races of the whole week, and all that follow the given time within some hours: two thousand would slow every start.</summary>
    public IEnumerable<Lobby> Programme(uint season, BkDateTime from)
    {
        int first = (int)(from - Seasons.Calendar.GetPeriodStart(season)).TotalMinutes;
        return Minutes()
            .Where(minute => minute % 60 == 0 || minute % (24 * 60) == DiamondMinuteOfTheDay || minute >= first && minute <= first + RacesAhead * MinutesApart)
            .Select(minute => At(season, minute));
    }

    public IEnumerable<Lobby> FirstHour(uint season) => Minutes().TakeWhile(minute => minute <= 60).Select(minute => At(season, minute));

    /// <summary>The minutes of a season at which races run: none at its first instant, or it would open in the season before.</summary>
    private IEnumerable<int> Minutes() => Enumerable.Range(1, MinutesOfASeason / MinutesApart - 1).Select(number => number * MinutesApart);

    private Kind KindAt(int minute)
    {
        if (minute % 60 == 0) return minute / 60 % 6 == 3 ? GradeOne : minute / 60 % 3 == 0 ? GradeTwo : GradeThree;
        if (minute % (24 * 60) == DiamondMinuteOfTheDay) return Diamond;
        return !isBrisk ? Ordinary : (minute / MinutesApart % 10) switch { 3 => GradeTwo, 4 => GradeOne, 6 => Diamond, 8 => GradeThree, _ => Ordinary };
    }

    private Lobby At(uint season, int minute)
    {
        string id = FormattableString.Invariant($"{season}-{minute}");
        Random random = companions.Dice("lobby " + id);
        Kind kind = KindAt(minute);
        BkDateTime time = Seasons.Calendar.GetPeriodStart(season).AddMinutes(minute);
        // Two races in a row with one name would be taken for one, so the titles' two halves take turns. A day's big races each have a title of their own.
        int drawn = 2 * random.Next(Titles.Length / 2) + minute / MinutesApart % 2, hour = minute / 60;
        int title = minute % 60 == 0 ? (hour * 5 + (hour - 1) / 24) % Titles.Length : drawn;
        var lobby = new Lobby
        {
            ID = id,
            SeasonNumber = season,
            RaceTime = time,
            OpenTime = time.SubtractMinutes(MinutesOpen),
            RequiresTicket = kind == GradeOne,
            Race = new RaceEvent
            {
                ID = id,
                Name = $"{Titles[title]} {random.Pick(kind.Names)}",
                Tier = kind.Tier,
                Requirements = new RaceRequirements { MaxEntrants = Runners, LevelRequirement = kind.Level, RequireG1Ticket = kind == GradeOne },
                Conditions = new RaceConditions
                {
                    Weather = random.NextDouble() switch
                    {
                        < 0.65 => WeatherConditions.CLEAR,
                        < 0.87 => WeatherConditions.OVERCAST,
                        _ => WeatherConditions.RAINY,
                    },
                    Time = random.NextDouble() switch { < 0.55 => TimeOfDay.DAY, < 0.75 => TimeOfDay.SUNSET, _ => TimeOfDay.NIGHT },
                    Surface = random.Pick(Enum.GetValues<TrackSurfaces>()),
                    Direction = random.Pick(Enum.GetValues<TrackDirections>()),
                    Distance = random.Next(5, 11),
                },
                Location = random.Pick(Enum.GetValues<Locations>()),
                EntryFee = new VirtualCurrencyBundle(0, kind.Fee, 1, 0),
                Purse = new VirtualCurrencyBundle(0, 0, 0, kind.Purse),
            },
        };
        if (lobby.Race.Conditions.Time == TimeOfDay.NIGHT)
            lobby.Race.LinkedInterstitialOfferId = EventCalendar.IdOf(EventCalendar.Lantern, EventCalendar.PeriodAt(time));
        return lobby;
    }
}
