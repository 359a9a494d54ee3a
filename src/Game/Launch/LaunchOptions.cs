using System.Globalization;

namespace Klavern;

/// <summary>The command-line options. Players need none of them.</summary>
public sealed record LaunchOptions
{
    public string? DataFolder { get; private set; }
    public int? Seed { get; private set; }

    /// <summary>Game seconds for each real one.</summary>
    public double Speed { get; private set; } = 1;
    public (int Width, int Height)? WindowSize { get; private set; }

    /// <summary>"--pilot": the game is played by the commands on standard input.</summary>
    public bool IsPiloted { get; private set; }

    /// <summary>A piloted game draws every frame and keeps a player's pace.</summary>
    public bool IsWatched { get; private set; }

    /// <summary>What the machine's clock says when a piloted game begins.</summary>
    public DateTime PilotClock { get; private set; } = DateTime.UtcNow;

    /// <summary>A layout to show in place of the first screen.</summary>
    public string? FirstLayout { get; private set; }

    /// <summary>"--open sdk-sample": the publisher SDK's sample scene in the place of the game.</summary>
    public bool IsSdkSample => FirstLayout == "sdk-sample";

    /// <summary>A link of the game's own scheme, as the desktop hands it over.</summary>
    public string? Link { get; private set; }
    public bool RegistersLinks { get; private set; }

    /// <summary>A layout to draw into <see cref="PictureFile"/>, without opening the game.</summary>
    public string? Preview { get; private set; }
    public string PictureFile { get; private set; } = "preview.png";
    public bool ChecksLayouts { get; private set; }

    /// <summary>"--make-models": fills the caches of models and sounds without opening the game, as the build does.</summary>
    public bool MakesModels { get; private set; }
    public bool ChecksTexts { get; private set; }

    /// <summary>A language whose missing texts are printed for its translator.</summary>
    public string? Untranslated { get; private set; }

    public bool AsksForHelp { get; private set; }

    /// <summary>Development settings of game and server, by name.</summary>
    public Dictionary<string, string> Settings { get; } = [];

    /// <exception cref="FormatException">An option is unknown or incomplete.</exception>
    public static LaunchOptions Parse(IReadOnlyList<string> args)
    {
        var options = new LaunchOptions();
        for (int i = 0; i < args.Count; i++)
        {
            string option = args[i];
            switch (option)
            {
                case "--data": options.DataFolder = Path.GetFullPath(Next()); break;
                case "--seed": options.Seed = (int)Number(Next()); break;
                case "--speed": options.Speed = Number(Next()); break;
                case "--size": options.WindowSize = Size(Next()); break;
                case "--pilot": options.IsPiloted = true; break;
                case "--watch": options.IsWatched = true; break;
                case "--clock": options.PilotClock = BkDateTime.Parse(Next()); break;
                case "--open": options.FirstLayout = Next(); break;
                case "--preview": options.Preview = Next(); break;
                case "--picture": options.PictureFile = Next(); break;
                case "--check-layouts": options.ChecksLayouts = true; break;
                case "--check-texts": options.ChecksTexts = true; break;
                case "--untranslated": options.Untranslated = Next(); break;
                case "--make-models": options.MakesModels = true; break;
                case "--help": options.AsksForHelp = true; break;
                case "--register-links": options.RegistersLinks = true; break;
                case var link when link.StartsWith(PublisherSdk.VantorelSDK.LinkScheme + "://", StringComparison.OrdinalIgnoreCase):
                    // Anybody can write a link, and one with a quotation mark can arrive as several arguments: nothing after it is an option.
                    options.Link = link;
                    return options;
                case "--set":
                    string[] setting = Next().Split('=', 2);
                    options.Settings[setting[0]] = setting[^1];
                    break;
                default: throw new FormatException($"Unknown option '{option}'. '--help' lists them.");
            }

            string Next() => ++i < args.Count ? args[i] : throw new FormatException($"'{option}' needs a value.");
        }
        return options;
    }

    /// <summary>"./play --help" shows the same file, without a build.</summary>
    public static string Help
    {
        get
        {
            using var file = new StreamReader(typeof(LaunchOptions).Assembly.GetManifestResourceStream("options.txt")!);
            return file.ReadToEnd();
        }
    }

    public static int PrintHelp()
    {
        Console.Write(Help);
        return 0;
    }

    private static double Number(string text) =>
        double.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out double value)
            ? value
            : throw new FormatException($"'{text}' is no number.");

    private static (int, int) Size(string text) =>
        text.Split('x') is [var width, var height]
            ? ((int)Number(width), (int)Number(height))
            : throw new FormatException($"'{text}' is no size such as 640x1136.");
}
