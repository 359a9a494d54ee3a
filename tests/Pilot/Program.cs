using System.Diagnostics;
using System.Globalization;
using Klavern.Pilot;

// pilot [--watch] [--speed n] [script or folder ...]: plays the scripts one after the other; docs/pilot.md describes them.
string home = AppContext.BaseDirectory;
while (!File.Exists(Path.Combine(home, "Klavern.slnx"))) home = Path.GetDirectoryName(home) ?? throw new DirectoryNotFoundException("The pilot runs inside the working copy.");

// Built beside the pilot, so it is the same configuration: .../tests/Pilot/bin/Debug/net10.0
string output = Path.GetRelativePath(Path.Combine(home, "tests/Pilot"), AppContext.BaseDirectory);
string program = Path.Combine(home, "src/Game", output, "Klavern.Game.dll");
string pictures = Path.Combine(home, "artifacts/pilot");

var wanted = args.ToList();
bool isWatched = wanted.Remove("--watch");
double speed = isWatched ? 1 : 4;
if (wanted.IndexOf("--speed") is >= 0 and var at)
{
    speed = double.Parse(wanted[at + 1], CultureInfo.InvariantCulture);
    wanted.RemoveRange(at, 2);
}
if (wanted.Count == 0) wanted.Add(Path.Combine(home, "tests/Pilot/Scripts"));
var files = wanted.SelectMany(path => Directory.Exists(path)
    ? Directory.EnumerateFiles(path, "*.pilot", SearchOption.AllDirectories).Order(StringComparer.Ordinal)
    : new[] { path }.AsEnumerable());

using var display = new Display(isVirtual: !isWatched);
int failures = 0;
foreach (string file in files)
{
    var time = Stopwatch.StartNew();
    using var run = new Run(Script.Read(file), program, pictures, display, speed);
    string? problem = run.Play();
    if (problem != null) failures++;
    Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{(problem == null ? "ok    " : "FAILED")} {Path.GetRelativePath(home, file)} ({time.Elapsed.TotalSeconds:0.0} s)"));
    if (problem != null) Console.WriteLine(problem);
}
return failures == 0 ? 0 : 1;
