/*
 * Plays seeded races and looks through the broadcast camera in use every 0.2 seconds. For each
 * look ShareCut draws the same view with a second camera that sees only the space in front of the
 * first one's near plane, so whatever appears there is missing from the real picture. Check prints
 * each such find and returns their number, which decides the exit code.
 */
using Klavern.Engine;
using Klavern.Scheduling;

namespace Klavern.RaceSheet;

/// <summary>
/// Looks for pictures that the near plane cuts into: plays races over all distances and, from the same cameras, draws only what lies before that plane.
/// </summary>
internal static class NearPlanes
{
    private const double SecondsBetween = 0.2, SecondsAfterFinish = 30;
    private const float Touching = 0.05f;
    private const int Height = 90;

    /// <returns>How many pictures have something cut away.</returns>
    public static int Check(int races)
    {
        int cut = 0, taken = 0;
        for (int seed = 1; seed <= races; seed++)
        {
            var conditions = new RaceConditions
            {
                Distance = 4 + seed % 9, Surface = TrackSurfaces.GRASS, Weather = WeatherConditions.CLEAR, Time = TimeOfDay.DAY,
            };
            SharedRandom.Seed(seed);
            // Seeds 1 to 6 give places 7, 14, 21, 28, 35 and 0, and then the same again. Odd seeds
            // run with twins, even ones without.
            var race = TrialRace.Run(conditions, seed, (Locations)(seed * 7 % 42), twins: seed % 2 * 4);
            Stage.Load(race);
            Stage.Track.StartRace();
            var clock = Stage.Track.Simulator!;
            for (double next = 0; clock.PlaybackTime < race.WinningTime + SecondsAfterFinish; next += SecondsBetween)
            {
                while (clock.PlaybackTime < next) Stage.RunUnseen();
                if (clock.PlaybackTime > race.WinningTime) Stage.Track.Director!.Portray(race.UserHorse!);
                taken++;
                // A share of zero fails the pattern and goes on to the next look; otherwise the
                // share is kept for the line below.
                if (ShareCut(Stage.Track.Director!.CurrentCamera!) is not (> 0 and var share)) continue;
                cut++;
                string camera = Stage.Track.Director.CurrentCamera!.Node.Parent!.Name;
                Print($"{conditions.Distance} furlongs, seed {seed}, {clock.PlaybackTime:0.0} of {race.WinningTime:0.0} s, {camera}: {share:0.0%}");
            }
            Stage.Track.Cleanup();
        }
        Print($"{cut} of {taken} pictures are cut into");
        return cut;
    }

    private static void Print(FormattableString line) => Console.WriteLine(FormattableString.Invariant(line));

    private static double ShareCut(Camera camera)
    {
        using var picture = new RenderTexture((int)(Height * camera.Aspect), Height);
        // Sits on the same node, and so shares place and direction, and copies the lens. Its far
        // plane is the other's near plane. Being disabled, it draws only when DrawOnce is called.
        var before = (Camera)camera.Node.AddComponent(new Camera
        {
            FieldOfView = camera.FieldOfView, Magnification = camera.Magnification, LensShift = camera.LensShift, Frame = camera.Frame, Detail = camera.Detail,
            NearPlane = Touching, FarPlane = camera.NearPlane, Layers = camera.Layers, Clear = CameraClear.Color, Enabled = false, Target = picture,
        });
        before.DrawOnce();
        before.Destroy();
        // Relies on untouched pixels having an alpha of zero. At 160 x 90, 72 drawn pixels make
        // 0.5%.
        return picture.GetPixels().Count(pixel => pixel.A > 0) / (double)(picture.Width * picture.Height);
    }
}
