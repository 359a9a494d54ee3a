/*
 * Loads three races in turn and photographs them with cameras of its own, placed around whichever
 * runner leads at that moment. The first race gives four pictures, the two after it one each, by
 * day and by night. Shoot can only run the clock forward, so its calls within a race must stand in
 * order of time. The folder has to exist already.
 */
using System.Numerics;
using Klavern.Engine;
using Klavern.Scheduling;
using SkiaSharp;

namespace Klavern.RaceSheet;

/// <summary>Photographs races for the channel's intro, the hub's tile and the online races, from where no broadcast camera stands.</summary>
internal static class Stills
{
    /// <summary>Wide enough for any window; an upright one sees the middle third.</summary>
    private static readonly (int Width, int Height) Wide = (2020, 1136), Tile = (576, 472), Strip = (1216, 328);

    public static void Take(string folder)
    {
        SharedRandom.Seed(1);
        var race = FrontEndRaceSimInterface.GetFakeRaceResult();
        Stage.Load(race);
        Stage.Track.StartRace();
        Shoot("gate", 0.75, Wide, from: new(-9, 1.6f, 19), to: new(0, 3.6f, -1), fieldOfView: 31);
        Shoot("gallop", race.WinningTime * 0.8, Wide, from: new(6, 1.2f, 15), to: new(0.6f, 2.6f, 0), fieldOfView: 27);
        Shoot("tile-race", race.WinningTime * 0.96, Tile, from: new(-15, 3.2f, 13), to: new(1, -0.35f, -1.5f), fieldOfView: 22);
        // Aims one frame's length before the finish, since Shoot runs another frame before it
        // draws.
        Shoot("finish", race.WinningTime - 0.04, Wide, from: new(14, 1.8f, 9), to: new(0, 3.9f, 0.9f), fieldOfView: 39);

        foreach (var (name, time, surface) in new[] { ("course-day", TimeOfDay.DAY, TrackSurfaces.GRASS),
            ("course-night", TimeOfDay.NIGHT, TrackSurfaces.DIRT) })
        {
            Stage.Track.Cleanup();
            // Assigned to the same variable that Shoot captures, so that it hides the markers of
            // the horses now on the track.
            race = TrialRace.Run(new RaceConditions
            {
                Distance = 7, Surface = surface, Weather = WeatherConditions.CLEAR,
                Time = time, Direction = TrackDirections.TURN_LEFT
            }, seed: 3);
            Stage.Load(race);
            Stage.Track.StartRace();
            Shoot(name, race.WinningTime * 0.95, Strip, from: new(-13, 2.2f, 9), to: new(0, 1.3f, -3), fieldOfView: 17);
        }

        // The places are to the right of, above and ahead of the leader.
        void Shoot(string name, double time, (int Width, int Height) size, Vector3 from, Vector3 to, float fieldOfView)
        {
            while (Stage.Track.Simulator!.PlaybackTime < time) Stage.RunUnseen();
            // Repeated for each picture, so that no marker shows up in it.
            foreach (var horse in race.ResultsByHorse.Keys) horse.Model!.SetIndicatorVisibility(false);
            var leader = Stage.Track.Coordinator!.Controllers.Values.MaxBy(runner => runner.PercentComplete)!.Node;
            // Turned with the leader, so that the camera keeps its side of the horse wherever the
            // track bends.
            var lens = new Node("Stills") { Position = leader.Position + Vector3.Transform(from, leader.Rotation) };
            // Both places are measured from the leader, whose position therefore drops out: for
            // "gate" the direction is (9, 2, -20) before turning.
            lens.Rotation = Angles.Look(Vector3.Transform(to - from, leader.Rotation), Vector3.UnitY);
            using var picture = new RenderTexture(size.Width, size.Height, smoothing: 2);
            var camera = (Camera)lens.AddComponent(new Camera { FieldOfView = fieldOfView, Detail = 4, Target = picture });
            lens.AddComponent<RacecourseView>();
            // Gives the new camera and its view of the course one frame before the picture is
            // drawn.
            GameWindow.RunFrame();
            camera.DrawOnce();
            using var image = SKImage.FromEncodedData(picture.EncodePng());
            File.WriteAllBytes(Path.Combine(folder, name + ".jpg"), image.Encode(SKEncodedImageFormat.Jpeg, 86).ToArray());
            // Takes the camera away again, so that they do not pile up from picture to picture.
            lens.Destroy();
        }
    }
}
