namespace Klavern.Engine;

/// <summary>The steps about what lies around the game: settings, clock, desktop and files.</summary>
internal sealed partial class PilotSteps
{
    private readonly List<string> _links = [];

    private IEnumerable<string> Set(string name, string value)
    {
        if ((_settings.TryGetValue(name, out var change) ? change(value) : _changeSetting(name, value)) is { } problem) throw new PilotFailure(problem);
        yield break;
    }

    private IEnumerable<string> Check(string name, string value)
    {
        if (!_checks.TryGetValue(name, out var check)) throw new PilotFailure($"there is no check '{name}', only: {string.Join(", ", _checks.Keys)}");
        while (check(value) is { } problem) yield return problem;
    }

    private bool RecordLink(string address)
    {
        _links.Add(address);
        return true;
    }

    private IEnumerable<string> Link(string part)
    {
        int found;
        while ((found = _links.FindIndex(link => Uri.UnescapeDataString(link).Contains(part, StringComparison.Ordinal))) < 0)
            yield return $"no link with \"{part}\" was opened, only: {string.Join(", ", _links)}";
        _links.RemoveAt(found);
    }

    private static IEnumerable<string> Line(string text, string file)
    {
        const double secondsBetweenLooks = 0.5;
        string path = Path.Combine(DataFolder.Root, file), folder = Path.GetDirectoryName(path)!;
        while (!Directory.Exists(folder) || !Directory.EnumerateFiles(folder, Path.GetFileName(path)).Any(Says))
            foreach (string _ in Pause(secondsBetweenLooks)) yield return $"'{file}' has no line with \"{text}\"";

        bool Says(string found)
        {
            using var reader = new StreamReader(new FileStream(found, FileMode.Open, FileAccess.Read, FileShare.ReadWrite | FileShare.Delete));
            return reader.ReadToEnd().Contains(text, StringComparison.Ordinal);
        }
    }

    private static IEnumerable<string> Skip(TimeSpan span)
    {
        Lockstep.Skip(span);
        return Rest();
    }

    private static IEnumerable<string> ChangeWindow(Action<bool> change, bool value)
    {
        change(value);
        return Rest();
    }

    private static TimeSpan Span(double number, string unit) => unit.TrimEnd('s') switch
    {
        "second" => TimeSpan.FromSeconds(number),
        "minute" => TimeSpan.FromMinutes(number),
        "hour" => TimeSpan.FromHours(number),
        "day" => TimeSpan.FromDays(number),
        _ => throw new FormatException($"'{unit}' is not seconds, minutes, hours or days"),
    };
}
