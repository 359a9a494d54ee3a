/*
 * Makes the chosen sounds, measures them and writes their pictures into a folder, with an index
 * page to compare them. The sounds are worked on in parallel; the rows and the console lines are
 * shared and written under one lock. The first argument names the folder and the rest name sounds;
 * without names it makes them all.
 */
using System.Diagnostics;
using System.Globalization;
using Klavern;
using Klavern.Engine;
using Klavern.Engine.Synthesis;
using Klavern.SoundSheet;

CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
string folder = Path.GetFullPath(args.Length > 0 ? args[0] : "artifacts/sounds");
// The names are parsed only when the loop below reads them, and an unknown one throws there.
var chosen = args.Length > 1 ? args[1..].Select(Enum.Parse<Sound>) : Enum.GetValues<Sound>();
Directory.CreateDirectory(folder);

// Sorted by sound, so that the table does not depend on which one is ready first.
var rows = new SortedDictionary<Sound, string>();
Parallel.ForEach(chosen, sound =>
{
    long start = Stopwatch.GetTimestamp();
    Tape tape = Recordings.Make(sound);
    short[] samples = tape.ToSamples();
    // Read before measuring and drawing, so it covers only the making of the samples.
    double took = Stopwatch.GetElapsedTime(start).TotalSeconds;
    var measures = ClipMeasures.Of(samples, tape.Loops);
    using (var file = new WaveFile(Path.Combine(folder, sound + ".wav"))) file.Write(samples);
    File.WriteAllBytes(Path.Combine(folder, sound + ".png"), Spectrogram.Draw(samples).EncodePng());
    string[] cells = [$"{measures.Seconds:0.00} s", $"{measures.Peak:0.0} dB", $"{measures.Loudness:0.0} dB",
        $"{measures.Seam:0.00}{(tape.Loops ? " loop" : "")}"];
    lock (rows)
    {
        rows[sound] = $"<tr><td>{sound}<br><audio controls preload=none {(tape.Loops ? "loop " : "")}src={sound}.wav></audio>"
            + $"<td>{string.Join("<td>", cells)}<td><img src={sound}.png>";
        Console.WriteLine($"{sound,-24}{cells[0],10}{cells[1],10}{cells[2],10}  {cells[3],-10}made in {took:0.0} s");
    }
});

// Written after the loop has ended, when all rows are in. The doubled dollar sign lets the single
// braces of the styles stand as text.
File.WriteAllText(Path.Combine(folder, "index.html"), $$"""
    <!doctype html><meta charset=utf-8><title>Sounds</title>
    <style>body { font: 15px sans-serif; background: #181a22; color: #eee }
    td, th { padding: 8px 14px; text-align: left; vertical-align: top } img { display: block }</style>
    <table><tr><th>Clip<th>Length<th>Peak<th>Loudness<th>Seam<th>Loudness and pitches over time
    {{string.Join('\n', rows.Values)}}
    </table>
    """);
Console.WriteLine($"Listen and compare: {Path.Combine(folder, "index.html")}");
