/*
 * Chooses one job by the arguments and opens the stage for it; the exit code is 2 for unreadable
 * arguments and 1 when near planes cut into pictures.
 */
using Klavern.RaceSheet;

if (args is ["--stills", var folder])
{
    Stage.Open();
    Stills.Take(folder);
    return 0;
}
if (Options.Parse(args) is not { } options)
{
    Console.Error.WriteLine(Options.Help);
    return args is ["--help"] ? 0 : 2;
}
Stage.Open(options.Size);
if (options.IsBenchmark) Benchmark.Run();
else if (options.NearPlaneRaces is { } races) return NearPlanes.Check(races) > 0 ? 1 : 0;
else ContactSheet.Write(options);
return 0;
