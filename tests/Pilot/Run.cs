using Klavern.Engine;

namespace Klavern.Pilot;

/// <summary>Plays one script and leaves its pictures behind.</summary>
internal sealed class Run(Script script, string program, string pictures, Display display, double speed) : IDisposable
{
    private readonly string _data = Directory.CreateTempSubdirectory("klavern-pilot-").FullName;
    private List<string> _options = [];
    private GameProcess? _game;
    private string? _mustFailWith;

    /// <summary>What went wrong, ready to print; null when the script went through.</summary>
    public string? Play()
    {
        foreach (var step in script.Steps)
        {
            string? reason;
            try { reason = Do(step); }
            catch (FormatException e) { reason = e.Message; }
            if (reason != null) return Judge(step, reason);
        }
        var last = script.Steps[^1];
        if (_game != null && _game.Do("settled within 5") is { } left) return Judge(last, left);
        if (_game?.Quit() is { } problem) return Judge(last, problem);
        return _mustFailWith == null ? null : $"{script.File}: should have failed with \"{_mustFailWith}\"";
    }

    private string? Do(Step step)
    {
        var words = PilotLine.Split(step.Text);
        switch (step.Verb)
        {
            case "fails":
                _mustFailWith = words[1].TrimStart('"');
                return null;
            case "start":
                Start(words);
                return null;
            case "restart":
                if (_game?.Quit() is { } problem) return problem;
                Open();
                return null;
            case "kill":
                _game?.Kill();
                Open();
                return null;
            case "picture":
                return Game.Do($"picture \"{PictureFile(words[1].TrimStart('"'))}\"");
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

    /// <summary>start [empty | folder] [seed=5] [speed=2] [size=800x900] [any setting=value]</summary>
    private void Start(List<string> words)
    {
        _options = ["--data", _data, "--speed", FormattableString.Invariant($"{speed}")];
        foreach (string word in words.Skip(1))
        {
            if (word == "empty") continue;
            if (word.Split('=', 2) is [var name, var value])
                _options.AddRange(name is "seed" or "speed" or "size" or "open" ? ["--" + name, value] : ["--set", word]);
            else CopyData(Path.Combine(Path.GetDirectoryName(script.File)!, word.TrimStart('"')));
        }
        _game?.Dispose();
        Open();
    }

    private void Open()
    {
        _game?.Dispose();
        _game = new GameProcess(program, _options, display);
    }

    private void CopyData(string from)
    {
        if (!Directory.Exists(from)) throw new FormatException($"there is no data folder '{from}'");
        foreach (string file in Directory.EnumerateFiles(from, "*", SearchOption.AllDirectories))
        {
            string to = Path.Combine(_data, Path.GetRelativePath(from, file));
            Directory.CreateDirectory(Path.GetDirectoryName(to)!);
            File.Copy(file, to);
        }
    }

    private string? Judge(Step step, string reason)
    {
        string file = PictureFile("failure");
        File.Delete(file);
        _game?.Do($"picture \"{file}\"");
        bool hasPicture = File.Exists(file);
        if (_mustFailWith != null && hasPicture && reason.Contains(_mustFailWith, StringComparison.Ordinal)) return null;

        var report = new List<string> { $"{script.File}({step.Line}): {step.Text}", "  " + reason };
        if (hasPicture) report.Add("  " + file);
        if (_mustFailWith != null) report.Add($"  should have failed with \"{_mustFailWith}\", and with a picture");
        report.AddRange(_game?.Output.TakeLast(12).Select(line => "  | " + line) ?? []);
        return string.Join(Environment.NewLine, report);
    }

    private string PictureFile(string name) => Path.Combine(Directory.CreateDirectory(Path.Combine(pictures, script.Name)).FullName, name + ".png");

    public void Dispose()
    {
        _game?.Dispose();
        Directory.Delete(_data, recursive: true);
    }
}
