/*
 * Times four set races and then watches memory over twenty more, printing its results as it goes.
 * For a set race, Time alternates between undrawn frames that bring the clock to the next shot and
 * a burst of drawn ones in TimeShot, so that moving and drawing are measured apart. WatchMemory
 * plays only the start of each race and cleans up before the next. All of it uses the one stage,
 * which must be open before Run is called.
 */
using System.Diagnostics;
using Klavern.Engine;
using Klavern.Scheduling;

namespace Klavern.RaceSheet;

/// <summary>Times loading, moving and drawing in every shot of a race, and watches the memory over many races.</summary>
internal static class Benchmark
{
    private const int FramesPerShot = 8, Races = 20;
    private const double SecondsBetweenShots = 9;

    public static void Run()
    {
        Time("clear day, dirt", new() { Distance = 10, Weather = WeatherConditions.CLEAR, Surface = TrackSurfaces.DIRT });
        Time("the same with twelve runners", new() { Distance = 10, Weather = WeatherConditions.CLEAR, Surface = TrackSurfaces.DIRT }, twins: 4);
        Time("rainy day, turf", new() { Distance = 7, Weather = WeatherConditions.RAINY, Surface = TrackSurfaces.GRASS });
        Time("rainy night, mud", new() { Distance = 10, Weather = WeatherConditions.RAINY, Time = TimeOfDay.NIGHT });
        WatchMemory();
    }

    private static void Time(string name, RaceConditions conditions, int twins = 0)
    {
        var race = TrialRace.Run(conditions, location: Locations.PEMBROKE, twins: twins);
        var loading = Stopwatch.StartNew();
        Stage.Load(race);
        loading.Stop();
        var clock = Stage.Track.Simulator!;
        // The first shot comes before StartRace and so shows the field before it runs.
        List<(double Milliseconds, string Camera)> shots = [TimeShot()];
        var (moving, garbage, frames) = (new Stopwatch(), 0L, 0);
        Stage.Track.StartRace();
        // With a winning time of 60 s the shots fall at 3, 12, 21 and so on up to 66, eight
        // besides the first.
        for (double next = 3; next < race.WinningTime + SecondsBetweenShots; next += SecondsBetweenShots)
        {
            // Read before and after the undrawn frames alone, so what TimeShot allocates stays out
            // of the sum.
            long allocated = GC.GetAllocatedBytesForCurrentThread();
            moving.Start();
            for (; clock.PlaybackTime < next; frames++) Stage.RunUnseen();
            moving.Stop();
            garbage += GC.GetAllocatedBytesForCurrentThread() - allocated;
            shots.Add(TimeShot());
        }
        var worst = shots.MaxBy(shot => shot.Milliseconds);
        // The times are averaged before the division: shots of 10 and 30 ms give 50 frames a
        // second, not the mean of 100 and 33.
        Print($"{name}: {1000 / shots.Average(shot => shot.Milliseconds):0.0} frames a second, at worst {1000 / worst.Milliseconds:0.0} ({worst.Camera})");
        double milliseconds = moving.Elapsed.TotalMilliseconds / frames;
        Print($"  loaded in {loading.Elapsed.TotalSeconds:0.00} s; apart from drawing {milliseconds:0.00} ms and {garbage / frames} bytes a frame");
        Stage.Track.Cleanup();
    }

    /// <summary>The median, so that neither a shader's first use nor another program counts.</summary>
    private static (double, string) TimeShot()
    {
        double[] times = new double[FramesPerShot];
        for (int i = 0; i < times.Length; i++)
        {
            long start = Stopwatch.GetTimestamp();
            GameWindow.RunFrame();
            times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        // Describes the last frame of the burst, not all eight.
        var (calls, triangles) = SceneRenderer.LastFrame;
        // Of eight sorted times this is the fifth, so up to three slow frames leave it as it is.
        return (times.Order().ElementAt(times.Length / 2), $"{Stage.Track.Director!.CurrentLocation}, {calls} draw calls, {triangles} triangles");
    }

    /// <summary>By the third race every sky and panorama has been loaded, so whatever comes later is a leak.</summary>
    private static void WatchMemory()
    {
        for (int race = 1; race <= Races; race++)
        {
            // Race 1 has 5 furlongs, weather 1, place 21 and night; race 2 has 6, 2, 31 and day;
            // race 3 has 7, 0, 11 and night. Weather and place repeat together every three races.
            var conditions = new RaceConditions
            {
                Distance = 4 + race % 9, Weather = (WeatherConditions)(race % 3), Time = race % 2 == 1 ? TimeOfDay.NIGHT : TimeOfDay.DAY,
            };
            Stage.Load(TrialRace.Run(conditions, race, (Locations)(race % 3 * 10 + 11)));
            Stage.Track.StartRace();
            while (Stage.Track.Simulator!.PlaybackTime < 3) Stage.RunUnseen();
            GameWindow.RunFrame();
            Stage.Track.Cleanup();
            GameWindow.RunFrame();
            // Race 3 gives the figure that the one after the last race is compared with.
            if (race is not (3 or Races)) continue;
            // Collects fully and waits for it, so that dead objects are not counted below.
            GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
            Print($"after {race} races: {Environment.WorkingSet >> 20} MB, of which {GC.GetTotalMemory(forceFullCollection: false) / 1e6:0.0} MB are objects");
        }
    }

    /// <summary>
    /// Taking a FormattableString puts off the formatting until here, where the decimal point no
    /// longer depends on the system's language.
    /// </summary>
    private static void Print(FormattableString line) => Console.WriteLine(FormattableString.Invariant(line));
}
