using System.Globalization;
using System.IO.Compression;
using Klavern.Engine;

namespace Klavern.Pilot;

/// <summary>Plays one script and leaves its pictures behind.</summary>
/// <param name="display">Goes with the run.</param>
/// <param name="always">The game's options that hold whatever the script says.</param>
internal sealed class Run(Script script, string[] program, string pictures, Display display, IReadOnlyList<string> always) : IDisposable
{
    /// <summary>A Wednesday noon, far from the turn of a day, a week and a month.</summary>
    private const string DefaultCalendar = "2030-03-13T12:00:00Z";
    private const string DefaultSeed = "7";
    public const string DefaultSize = "640x1136";

    private readonly string _data = Directory.CreateTempSubdirectory("klavern-pilot-").FullName;
    private List<string> _options = [];
    private GameProcess? _game;
    private string? _mustFailWith;
    private string _clock = DefaultCalendar;
    private string? _locale;
    private SavedPlayer? _rememberedSave;

    /// <summary>The paths of all layouts that were built.</summary>
    public HashSet<string> Layouts { get; } = [];

    /// <summary>For each step that went through: how long it took the game, and what it found out.</summary>
    public List<(TimeSpan Took, List<string> Findings)> Trace { get; } = [];

    /// <summary>What went wrong, ready to print; null when the script went through.</summary>
    public string? Play()
    {
        foreach (var step in script.Steps)
        {
            string? reason;
            var begun = Now;
            try { reason = Do(step); }
            catch (FormatException e) { reason = e.Message; }
            if (reason != null) return Judge(step, reason);
            Trace.Add((Now - begun, _game?.Findings ?? []));
        }
        var last = script.Steps[^1];
        if (_game != null && _game.Do("settled within 5") is { } left) return Judge(last, left);
        if (_game?.Quit() is { } problem) return Judge(last, problem);
        Close();
        return _mustFailWith == null ? null : $"{script.File}: should have failed with \"{_mustFailWith}\"";
    }

    private DateTimeOffset Now => DateTimeOffset.Parse(_game?.Clock ?? _clock, CultureInfo.InvariantCulture);

    private string? Do(Step step)
    {
        var words = PilotLine.Split(step.Text);
        switch (step.Verb)
        {
            case "fails":
                _mustFailWith = words[1].TrimStart('"');
                return null;
            case "start":
                return Start(words);
            case "restart":
                if (_game?.Quit() is { } problem) return problem;
                return Open();
            case "kill":
                return Open();
            case "remember" when words is [_, "save"]:
                _rememberedSave = new SavedPlayer(_data);
                return null;
            case "same" when words is [_, "save"]:
                return _rememberedSave == null ? "no save was remembered" : new SavedPlayer(_data).DifferencesFrom(_rememberedSave);
            case "random" when words.Count == 2:
                return Game.Do($"random {words[1]} seed {_options[_options.LastIndexOf("--seed") + 1]}");
            case "picture":
                return Game.Do($"picture \"{PictureFile(words[1].TrimStart('"'))}\"");
            case "sheet":
                return Game.Do($"sheet \"{PictureFile(words[1].TrimStart('"'))}\" {string.Join(' ', words[2..])}");
            case "record":
                return Game.Do($"record \"{Path.ChangeExtension(PictureFile(words[1].TrimStart('"')), "wav")}\"");
            default:
                return Game.Do(step.Text);
        }
    }

    /// <summary>A script that does not say how begins with an empty data folder.</summary>
    private GameProcess Game
    {
        get
        {
            if (_game == null) Start(["start"]);
            return _game!;
        }
    }

    /// <summary>start [empty | data.zip] [locale=tr_TR] [seed=5] [calendar=2031-01-05T23:50:00Z] [size=800x900] [any setting=value]</summary>
    private string? Start(List<string> words)
    {
        Close();
        (_options, _clock) = (["--data", _data, "--seed", DefaultSeed, "--size", DefaultSize, "--set", "firstScreen=stable", "--set", "ads=none"],
            DefaultCalendar);
        Directory.Delete(_data, recursive: true);
        _locale = null;
        List<string> once = [];
        foreach (string word in words.Skip(1).Select(word => word.TrimStart('"')))
        {
            switch (word.Split('=', 2))
            {
                case ["empty"]: break;
                case ["calendar", var time]: _clock = time; break;
                case ["locale", var locale]: _locale = locale; break;
                case ["player", _]: once = ["--set", word]; break; // a later start finds what has become of him
                case [var name and ("seed" or "size" or "open"), var value]: _options.AddRange("--" + name, value); break;
                case [_, _]: _options.AddRange("--set", word); break;
                default: CopyData(Path.Combine(Path.GetDirectoryName(script.File)!, word)); break;
            }
        }
        return Open(once);
    }

    private string? Open(params List<string> once)
    {
        Close();
        _game = new GameProcess(program, [.. _options, .. once, .. always, "--clock", _clock], display, _locale,
            isWeighed: script.Steps.Any(step => step.Verb == "memory"));
        var mustGo = script.Steps.Where(step => step.Verb == "gone").Select(step => PilotLine.Split(step.Text)[1]);
        return _game.Do("look-for " + string.Join(' ', mustGo.Select(target => target.StartsWith('"') ? target + '"' : target)));
    }

    private void Close()
    {
        if (_game == null) return;
        _game.Dispose();
        _clock = _game.Clock ?? _clock;
        Layouts.UnionWith(_game.Layouts);
        _game = null;
    }

    private void CopyData(string archive)
    {
        if (!File.Exists(archive)) throw new FormatException($"there is no packed data folder '{archive}'");
        ZipFile.ExtractToDirectory(archive, _data);
    }

    private string? Judge(Step step, string reason)
    {
        string file = PictureFile("failure");
        File.Delete(file);
        _game?.Do($"picture \"{file}\"");
        bool hasPicture = File.Exists(file);
        string log = Path.Combine(_data, "log.txt");
        if (File.Exists(log)) File.Copy(log, Path.ChangeExtension(file, "txt"), overwrite: true);
        if (_mustFailWith != null && hasPicture && reason.Contains(_mustFailWith, StringComparison.Ordinal)) return null;

        var report = new List<string> { $"{step.File}({step.Line}): {step.Text}", "  " + reason };
        if (hasPicture) report.Add("  " + file);
        if (_mustFailWith != null) report.Add($"  should have failed with \"{_mustFailWith}\", and with a picture");
        report.AddRange(_game?.Output.TakeLast(12).Select(line => "  | " + line) ?? []);
        return string.Join(Environment.NewLine, report);
    }

    private string PictureFile(string name) => Path.Combine(Directory.CreateDirectory(Path.Combine(pictures, script.Name)).FullName, name + ".png");

    public void Dispose()
    {
        Close();
        display.Dispose();
        if (Directory.Exists(_data)) Directory.Delete(_data, recursive: true); // A game that refuses its options makes none, and the report must get out.
    }
}
