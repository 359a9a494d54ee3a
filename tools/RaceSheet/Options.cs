/*
 * Turns the words of the command line into settings for one run. Parse gives each word to the
 * first Take, which tells by its form what it sets and passes name=value pairs to the second. The
 * order of the words is free, and a later word replaces an earlier one for the same setting. One
 * refused word makes the whole result null.
 */
using System.Globalization;
using System.Numerics;
using Klavern.Scheduling;

namespace Klavern.RaceSheet;

internal sealed class Options
{
    public const string Help = """
        race-sheet [furlongs] [dirt|grass] [clear|overcast|rainy] [day|night] [left|right] [name=value ...] [sheet.png]
          at=PEMBROKE      the racecourse, which decides the panorama
          seed=1           another outcome
          every=2          seconds between pictures
          from=0 to=30     only that part of the race; the field in the gate comes first in any case
          speed=3          fast forward
          skip=10          skips to the finish after so many seconds
          columns=12       fewer make larger pictures
          wide             as in a window of 1920 x 1080
          2560x1080        as in a window of that size
          near=20          no sheet: looks through so many races for pictures that the near plane cuts into
        race-sheet --benchmark
        race-sheet --stills content/pictures/tv
        """;

    public RaceConditions Conditions { get; } = new()
    {
        Distance = 7, Surface = TrackSurfaces.DIRT, Weather = WeatherConditions.CLEAR, Time = TimeOfDay.DAY, Direction = TrackDirections.TURN_LEFT,
    };

    public Locations Location { get; private set; } = Locations.PASADENA_PARK;
    public int Seed { get; private set; } = 1;
    public double Every { get; private set; } = 2;
    public double From { get; private set; }
    /// <summary>
    /// Null lets the sheet run on until some seconds after the winner's finish.
    /// </summary>
    public double? To { get; private set; }
    public double Speed { get; private set; } = 1;
    public double? Skip { get; private set; }
    public int Columns { get; private set; } = 12;
    public string File { get; private set; } = Path.Combine("artifacts", "race-sheet.png");
    /// <summary>
    /// Null unless near= is given; a number replaces the sheet by the check.
    /// </summary>
    public int? NearPlaneRaces { get; private set; }
    public bool IsBenchmark { get; private set; }
    /// <summary>
    /// Null makes the window as large as the canvas.
    /// </summary>
    public Vector2? Size { get; private set; }

    /// <summary>Null when a word makes no sense.</summary>
    public static Options? Parse(string[] words)
    {
        var options = new Options();
        // All stops at the first refused word. The half-filled options are then dropped.
        return words.All(options.Take) ? options : null;
    }

    private bool Take(string word)
    {
        // Holds for words with exactly one equals sign, so a sheet name containing one is taken
        // for a setting.
        if (word.Split('=') is [var name, var value]) return Take(name, value);
        // Has to come before the enums, since Enum.TryParse accepts numbers too and would read 7
        // as a surface. Zero and negative distances are refused.
        if (int.TryParse(word, out int furlongs)) return (Conditions.Distance = furlongs) > 0;
        // The first match wins. Words for conditions may be in either case, and "left" is found as
        // TURN_LEFT because of the prefix added to it.
        if (word == "--benchmark") IsBenchmark = true;
        else if (word == "wide") Size = new Vector2(1920, 1080);
        else if (word.Split('x') is [var width, var height] && int.TryParse(width, out int across) && int.TryParse(height, out int down))
            Size = new Vector2(across, down);
        else if (word.EndsWith(".png", StringComparison.Ordinal)) File = word;
        else if (Enum.TryParse(word, ignoreCase: true, out TrackSurfaces surface)) Conditions.Surface = surface;
        else if (Enum.TryParse(word, ignoreCase: true, out WeatherConditions weather)) Conditions.Weather = weather;
        else if (Enum.TryParse(word, ignoreCase: true, out TimeOfDay time)) Conditions.Time = time;
        else if (Enum.TryParse("TURN_" + word, ignoreCase: true, out TrackDirections direction)) Conditions.Direction = direction;
        else return false;
        return true;
    }

    private bool Take(string name, string value)
    {
        // An unknown name fails here and is then refused below, as it is no number either.
        if (name == "at" && Enum.TryParse(value, ignoreCase: true, out Locations location))
        {
            Location = location;
            return true;
        }
        // Invariant, so that 0.5 is read alike under any system language.
        if (!double.TryParse(value, CultureInfo.InvariantCulture, out double number) || number < 0) return false;
        // Values are stored first and tested afterwards, which does no harm as a refusal discards
        // the options. Whole numbers are cut, not rounded: columns=0.5 becomes 0 and is refused,
        // for the sheet's width is divided by it. An interval of zero is refused because the next
        // picture would never move on.
        switch (name)
        {
            case "seed": Seed = (int)number; return true;
            case "every": return (Every = number) > 0;
            case "from": From = number; return true;
            case "to": To = number; return true;
            case "speed": return (Speed = number) > 0;
            case "skip": Skip = number; return true;
            case "near": return (NearPlaneRaces = (int)number) > 0;
            case "columns": return (Columns = (int)number) > 0;
            default: return false;
        }
    }
}
