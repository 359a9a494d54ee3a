using Klavern.Scheduling;

namespace Klavern.ContentGenerator;

/// <summary>
/// The racing year: five races for each month and tier. The first of them is always open to every horse of the tier and
/// costs nothing, so no horse ever finds a month without a race.
/// </summary>
internal static class Calendar
{
    /// <param name="Rain">How often it rains there, from 0 to 1: more in winter, less in summer.</param>
    /// <param name="Grass">How many of its races run on grass, from 0 to 1.</param>
    private sealed record Course(Locations Location, string Name, bool LeftTurns, double Rain, double Grass);

    private sealed record Tier(string Name, int Purse, int? TargetGrade, string[] Kinds, int[] Courses);

    private static readonly Course[] Courses =
    [
        new(Locations.TRES_PUEBLOS, "Tres Pueblos", true, 0.05, 0.2),
        new(Locations.PAWNEE_PARK, "Pawnee Park", true, 0.2, 0.3),
        new(Locations.DES_MOINES_RACEWAY, "Des Moines", false, 0.25, 0.4),
        new(Locations.SOONER_MEADOWS, "Sooner Meadows", true, 0.15, 0.5),
        new(Locations.MESCALERO, "Mescalero", true, 0.03, 0.1),
        new(Locations.FORT_APACHE, "Fort Apache", false, 0.05, 0.2),
        new(Locations.DIAMOND_STATE_DOWNS, "Diamond State", true, 0.3, 0.3),
        new(Locations.OHIO_RIVER_BEND, "Ohio River", false, 0.35, 0.4),
        new(Locations.STEEL_COUNTRY_CASINO, "Steel Country", true, 0.3, 0.2),
        new(Locations.LIBERTY_PARK, "Liberty Park", true, 0.3, 0.5),
        new(Locations.ASBURY_PARK, "Asbury Park", false, 0.35, 0.5),
        new(Locations.BUCKEYE_PARK, "Buckeye Park", true, 0.3, 0.4),
        new(Locations.NEW_ORLEANS_RACEWAY, "New Orleans", true, 0.4, 0.4),
        new(Locations.VANCOUVER_DERBY, "Vancouver", false, 0.45, 0.6),
        new(Locations.HOT_SPRING_RACETRACK, "Hot Spring", true, 0.2, 0.3),
        new(Locations.PASADENA_PARK, "Pasadena", true, 0.08, 0.5),
        new(Locations.MILE_HIGH_CITY_TRACK, "Mile High", false, 0.2, 0.3),
        new(Locations.GREAT_LAKES, "Great Lakes", true, 0.35, 0.4),
        new(Locations.BROOKLYN_RACECOURSE, "Brooklyn", true, 0.3, 0.4),
        new(Locations.LONG_ISLAND_PARK, "Long Island", true, 0.3, 0.5),
        new(Locations.LOUISVILLE_DOWNS, "Louisville", true, 0.25, 0.3),
        new(Locations.MAURY_BY_THE_BAY, "Maury", true, 0.15, 0.6),
        new(Locations.GOTHAM_SPRINGS, "Gotham Springs", false, 0.3, 0.5),
        new(Locations.UAE_MEYDAN, "Meydan", true, 0.02, 0.4),
        new(Locations.UAE_ABU_DHABI, "Abu Dhabi", false, 0.02, 0.7),
    ];

    private static readonly Tier[] Tiers =
    [
        new("introductory", 1000, null, ["Debut", "Plate", "Paddock", "Pursuit", "Prelude"], [0, 1, 2, 3, 4, 5]),
        new("rookie", 1500, null, ["Plate", "Dash", "Purse", "Gallop", "Challenge"], [3, 4, 5, 6, 7, 8]),
        new("amateur", 2500, null, ["Handicap", "Dash", "Challenge", "Salver", "Gallop"], [6, 7, 8, 9, 10, 11]),
        new("professional", 4000, null, ["Handicap", "Salver", "Invitational", "Challenge", "Memorial"], [9, 10, 11, 12, 13, 14]),
        new("expert", 6000, null, ["Stakes", "Invitational", "Memorial", "Handicap", "Salver"], [12, 13, 14, 15, 16, 17]),
        new("giii", 9000, 3300, ["Stakes", "Mile", "Shield", "Memorial", "Sprint"], [15, 16, 17, 18, 19, 20]),
        new("gii", 14000, 4000, ["Stakes", "Classic", "Shield", "Sprint", "Oaks"], [18, 19, 20, 21, 22, 24]),
        new("gi", 25000, 4700, ["Derby", "Classic", "Crown", "Oaks", "Championship"], [18, 20, 21, 22, 23, 24]),
    ];

    private static readonly string[] Seasons =
        ["Winter", "Frost", "Equinox", "Blossom", "Meadow", "Solstice", "Firefly", "Harvest", "Copper", "Lantern", "Ember", "Yule"];

    /// <summary>What some names promise about the way, in furlongs.</summary>
    private static readonly Dictionary<string, Range> Lengths = new()
    {
        ["Sprint"] = new(4, 6), ["Dash"] = new(4, 7), ["Mile"] = new(8, 8), ["Oaks"] = new(8, 12), ["Classic"] = new(8, 12), ["Derby"] = new(8, 12),
    };

    // Extra purse and a better field go together; the third race is the easy one with the small purse,
    // which still is larger than the common ones a class below: a promotion is rewarded at once, in the race that is recommended.
    private static readonly double[] PurseFactors = [1, 1.25, 0.95, 1.6, 1.2];
    private static readonly double[] FieldModifiers = [0, 0.05, -0.05, 0.08, 0.03];

    public static readonly int Months = Seasons.Length;

    /// <param name="month">From 0.</param>
    public static string RichestRace(string tier, int month) => IdOf(tier, month, Array.IndexOf(PurseFactors, PurseFactors.Max()));

    public static void Write(Output output)
    {
        var random = new Random(2018);
        var races = new List<object>();
        var names = new HashSet<string>();
        for (int month = 0; month < Months; month++)
            for (int tier = 0; tier < Tiers.Length; tier++)
                for (int slot = 0; slot < PurseFactors.Length; slot++)
                    races.Add(Race(month, tier, slot, random, names));
        output.Json("schedulemodule", new { name = "racing year", rcs = races });
    }

    private static object Race(int month, int tierNumber, int slot, Random random, HashSet<string> names)
    {
        Tier tier = Tiers[tierNumber];
        Course course = Courses[tier.Courses[(slot + month) % tier.Courses.Length]];
        bool isNewcomersMonth = tierNumber == 0 && month == 0 && slot < 3;
        int distance = isNewcomersMonth ? 6 + slot % 2 : Distance(tierNumber, slot, random);
        double rain = random.NextDouble(), light = random.NextDouble(), ground = random.NextDouble();
        bool wintry = month is 0 or 1 or 2 or 10 or 11;
        WeatherConditions weather = isNewcomersMonth ? WeatherConditions.CLEAR
            : rain < course.Rain * (wintry ? 1.3 : 0.8) ? WeatherConditions.RAINY
            : rain < course.Rain * 2.2 ? WeatherConditions.OVERCAST : WeatherConditions.CLEAR;
        // Night falls with an event, on its races only.
        TimeOfDay time = slot == 0 || light < 0.6 ? TimeOfDay.DAY : TimeOfDay.SUNSET;
        TrackSurfaces surface = ground < course.Grass && !isNewcomersMonth ? TrackSurfaces.GRASS : TrackSurfaces.DIRT;
        bool hasFee = slot == 3 && !isNewcomersMonth;
        int purse = (int)(tier.Purse * PurseFactors[slot] / 50) * 50;
        return new
        {
            id = IdOf(tier.Name, month, slot),
            name = slot is 1 or 3 ? NameNewly($"{course.Name} {Seasons[month]}", tier, slot + month, distance, names)
                : $"{course.Name} {Kinds(tier, slot + month, distance).First()}",
            tier = tierNumber,
            req = new { mxe = 8, rtr = true, lvl = (int?)null, age = AgeLimits(slot, month), grd = (object?)null, rtk = false },
            con = new { wea = weather, time, sur = surface, dir = course.LeftTurns ? TrackDirections.TURN_LEFT : TrackDirections.TURN_RIGHT, dis = distance },
            loc = course.Location,
            fee = hasFee ? (object)new { cash = purse / 20 } : new { },
            prs = new { cash = purse },
            lid = LiveEvents.OwnerOf(slot, month),
            opp = new { mod = isNewcomersMonth ? 0 : FieldModifiers[slot], tgr = tier.TargetGrade },
            mon = month,
        };
    }

    private static string IdOf(string tier, int month, int slot) => $"{tier}_{month + 1:00}_{slot + 1}";

    /// <summary>Tasks name races after their season, so no two of those may share a name.</summary>
    private static string NameNewly(string place, Tier tier, int turn, int distance, HashSet<string> names) =>
        Kinds(tier, turn, distance).Select(kind => $"{place} {kind}").First(names.Add);

    /// <summary>The kinds of a class take turns, but none over a way that its name does not fit.</summary>
    private static IEnumerable<string> Kinds(Tier tier, int turn, int distance) =>
        Enumerable.Range(turn, tier.Kinds.Length).Select(number => tier.Kinds[number % tier.Kinds.Length])
            .Where(kind => !Lengths.TryGetValue(kind, out Range? length) || length.IsInRange(distance));

    /// <summary>Short, middle and long races in every month, so that a horse finds one near its own distance.</summary>
    private static int Distance(int tier, int slot, Random random) => slot switch
    {
        0 => random.Next(6, 8),
        1 => random.Next(4, 7),
        // The easy race is the one that a beginner is advised to enter, and his horse stays eight furlongs at most.
        2 => random.Next(7, 10) - (tier < 3 ? 1 : 0),
        3 => random.Next(8, 11),
        _ => tier < 4 ? random.Next(5, 9) : random.Next(10, 13),
    };

    /// <summary>The last race of a month is for young horses in spring and autumn and for old ones otherwise.</summary>
    private static object? AgeLimits(int slot, int month) =>
        slot != 4 ? null : month % 6 is 2 or 3 ? new { minValue = 2, maxValue = 3 } : new { minValue = 3, maxValue = 6 };
}
