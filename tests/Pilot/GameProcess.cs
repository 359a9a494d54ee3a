using System.Collections.Concurrent;
using System.Diagnostics;
using System.Globalization;
using System.Text;
using Klavern.Engine;

namespace Klavern.Pilot;

/// <summary>One run of the real game, played through its standard input.</summary>
internal sealed class GameProcess : IDisposable
{
    /// <summary>In real time, and enough for a busy machine: a game that says nothing for so long hangs.</summary>
    private static readonly TimeSpan LongestSilence = TimeSpan.FromMinutes(5);

    private static readonly UTF8Encoding Utf8 = new(encoderShouldEmitUTF8Identifier: false);

    private readonly Process _process;
    private readonly BlockingCollection<string?> _answers = [];
    private readonly ConcurrentQueue<string> _output = new();

    /// <param name="program">The command that starts the game.</param>
    /// <param name="locale">The system's language and region, as in "tr_TR"; null leaves the machine's own.</param>
    /// <param name="isWeighed">
    /// Its memory is read. The software renderer then works without threads: with them, its idle queues hold on to freed textures, the more the
    /// busier the machine is.
    /// </param>
    public GameProcess(string[] program, IEnumerable<string> options, Display display, string? locale, bool isWeighed)
    {
        var start = new ProcessStartInfo(program[0], [.. program.Skip(1), "--pilot", .. options])
        {
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
            RedirectStandardError = true,
            StandardInputEncoding = Utf8,
            StandardOutputEncoding = Utf8,
            StandardErrorEncoding = Utf8,
        };
        start.Environment["TZ"] = "UTC";
        if (locale != null) start.Environment["LC_ALL"] = locale + ".UTF-8";
        if (isWeighed) start.Environment["LP_NUM_THREADS"] = "0";
        if (display.Name != null) start.Environment["DISPLAY"] = display.Name;
        _process = new Process { StartInfo = start, EnableRaisingEvents = true };
        _process.OutputDataReceived += (_, line) => Hear(line.Data);
        _process.ErrorDataReceived += (_, line) => { if (line.Data != null) _output.Enqueue(line.Data); };
        _process.Start();
        _process.BeginOutputReadLine();
        _process.BeginErrorReadLine();
    }

    /// <summary>What the game printed besides its answers.</summary>
    public IEnumerable<string> Output => _output;

    /// <summary>The paths of the layouts that the game has built.</summary>
    public ConcurrentBag<string> Layouts { get; } = [];

    /// <summary>What the last step has found out.</summary>
    public List<string> Findings { get; private set; } = [];

    /// <summary>The game's time after the last step; null before the first.</summary>
    public string? Clock { get; private set; }

    /// <summary>Null when the step succeeded, else the reason.</summary>
    public string? Do(string step)
    {
        Findings = [];
        try { _process.StandardInput.WriteLine(step); }
        catch (IOException) { return Ended(); }
        if (!_answers.TryTake(out string? answer, LongestSilence)) return "the game hangs";
        if (answer == null) return Ended();
        if (!answer.StartsWith("ok ", StringComparison.Ordinal)) return answer["failed: ".Length..];
        Clock = answer["ok ".Length..];
        return null;
    }

    /// <summary>As a player closes the window: everything is saved.</summary>
    public string? Quit()
    {
        if (Do("quit") is { } problem) return problem;
        return _process.WaitForExit(LongestSilence) ? null : "the game does not end";
    }

    /// <summary>Without any warning, as after a power cut.</summary>
    public void Kill()
    {
        if (!_process.HasExited) _process.Kill();
        _process.WaitForExit();
    }

    private void Hear(string? line)
    {
        if (line == null) _answers.Add(null);
        else if (line.StartsWith(PilotSeat.AnswerMark, StringComparison.Ordinal)) _answers.Add(line[PilotSeat.AnswerMark.Length..]);
        else if (line.StartsWith(PilotSeat.LayoutMark, StringComparison.Ordinal)) Layouts.Add(line[PilotSeat.LayoutMark.Length..]);
        else if (line.StartsWith(PilotSeat.FigureMark, StringComparison.Ordinal)) Console.WriteLine("       " + line[PilotSeat.FigureMark.Length..]);
        else if (line.StartsWith(PilotSeat.FindingMark, StringComparison.Ordinal)) Findings.Add(line[PilotSeat.FindingMark.Length..]);
        else _output.Enqueue(line);
    }

    private string Ended()
    {
        _process.WaitForExit(2000);
        return string.Create(CultureInfo.InvariantCulture, $"the game has ended{(_process.HasExited ? $" with code {_process.ExitCode}" : "")}");
    }

    public void Dispose()
    {
        Kill();
        _process.Dispose();
    }
}
