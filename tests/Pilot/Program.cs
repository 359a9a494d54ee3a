using System.Collections.Concurrent;
using System.Diagnostics;
using System.Globalization;
using System.Xml.Linq;
using Klavern.Pilot;

// pilot [--jobs n] [--release | --windows] [--watch [--speed n]] [--size 1280x720] [--languages a,b [--faults-only]] [script or folder ...]: see docs/pilot.md.
string home = AppContext.BaseDirectory;
while (!File.Exists(Path.Combine(home, "Klavern.slnx")))
    home = Path.GetDirectoryName(home) ?? throw new DirectoryNotFoundException("The pilot runs inside the working copy.");

// Built beside the pilot, so it is the same configuration: .../tests/Pilot/bin/Debug/net10.0
string pilot = Path.Combine(home, "tests/Pilot");
string[] program = ["dotnet", Path.Combine(home, "src/Game", Path.GetRelativePath(pilot, AppContext.BaseDirectory), "Klavern.Game.dll")];
string pictures = Path.Combine(home, "artifacts/pilot");

var wanted = args.ToList();
if (wanted.Remove("--release")) program = ["dotnet", Path.Combine(home, "artifacts/game/Klavern.Game.dll")];
if (wanted.Remove("--windows"))
{
    string game = Path.Combine(home, "artifacts/game-windows/Klavern.Game.exe");
    program = Environment.GetEnvironmentVariable("WINDOWS_RUNNER") is { Length: > 0 } runner ? [runner, game] : [game];
}
bool isWatched = wanted.Remove("--watch");
List<string> always = ["--speed", TakeOption("--speed") ?? "1"];
if (isWatched) always.Add("--watch");
int jobs = TakeOption("--jobs") is { } number
    ? int.Parse(number, CultureInfo.InvariantCulture)
    : isWatched ? 1 : Math.Max(1, Environment.ProcessorCount * 3 / 4);
string? languages = TakeOption("--languages");
bool showsFaultsOnly = wanted.Remove("--faults-only");
if ((TakeOption("--size") ?? (languages == null ? null : Run.DefaultSize)) is { } size) always.AddRange(["--size", size]);
bool isFullRun = wanted.Count == 0;
if (isFullRun) wanted.Add(Path.Combine(pilot, "Scripts"));

List<Script> scripts;
try
{
    var files = wanted.SelectMany(path => Directory.Exists(path) ? Directory.GetFiles(path, "*.pilot", SearchOption.AllDirectories) : [path]);
    scripts = [.. files.Order(StringComparer.Ordinal).Select(file => Script.Read(file, pilot)).OrderByDescending(script => script.Weight)];
}
catch (Exception e) when (e is FormatException or IOException)
{
    Console.WriteLine(e.Message);
    return 2;
}

if (languages != null)
{
    var sheets = new LanguageSheets(NewRun, jobs, takesPictures: !showsFaultsOnly);
    return sheets.Take(scripts, languages.Split(','), isFullRun ? AllViews().Select(NodeOf) : [], pictures) ? 0 : 1;
}

var built = new ConcurrentBag<string>();
int failures = 0;

// The very first start makes the models and keeps them: else every game of the first round would make its own.
if (isFullRun && jobs > 1) Play(Script.Read(Path.Combine(pilot, "Ways/first-screen.pilot"), pilot));
Parallel.ForEach(Partitioner.Create(scripts, EnumerablePartitionerOptions.NoBuffering), new ParallelOptions { MaxDegreeOfParallelism = jobs }, Play);
if (isFullRun)
{
    foreach (string view in AllViews().Except(built))
    {
        Console.WriteLine($"FAILED no script opens {view}");
        failures++;
    }
}
return failures == 0 ? 0 : 1;

IEnumerable<string> AllViews()
{
    string layouts = Path.Combine(home, "content/layouts");
    return ((string[])["Prefabs/UIScreens", "Prefabs/UIPopups"])
        .SelectMany(folder => Directory.GetFiles(Path.Combine(layouts, folder), "*.xml", SearchOption.AllDirectories))
        .Select(file => Path.ChangeExtension(Path.GetRelativePath(layouts, file), null).Replace('\\', '/')).Order(StringComparer.Ordinal);
}

string NodeOf(string view) =>
    XElement.Load(Path.Combine(home, "content/layouts", view + ".xml")).Attribute("name")?.Value ?? Path.GetFileName(view);

// Each has a display of its own: on one for all, every new window would take the mouse away from the others.
Run NewRun(Script script) => new(script, program, pictures, new Display(isVirtual: !isWatched), always);

void Play(Script script)
{
    var time = Stopwatch.StartNew();
    using Run run = NewRun(script);
    string? problem = run.Play();
    foreach (string layout in run.Layouts) built.Add(layout);
    if (problem != null) Interlocked.Increment(ref failures);
    string title = string.Create(CultureInfo.InvariantCulture, $"{Path.GetRelativePath(home, script.File)} ({time.Elapsed.TotalSeconds:0.0} s)");
    Console.WriteLine(problem == null ? $"ok     {title}" : $"FAILED {title}{Environment.NewLine}{problem}");
}

string? TakeOption(string name)
{
    int at = wanted.IndexOf(name);
    if (at < 0) return null;
    string value = wanted[at + 1];
    wanted.RemoveRange(at, 2);
    return value;
}
