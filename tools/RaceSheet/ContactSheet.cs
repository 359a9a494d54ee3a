/*
 * Plays one seeded race on the stage and writes a single image with a grid of captioned pictures.
 * Write loads the race, takes the field before the start and then collects what Play yields: Play
 * moves the clock by undrawn frames and takes a picture whenever one is due. Save runs last,
 * because the number of rows depends on how many pictures there are.
 */
using Klavern.Engine;
using SkiaSharp;

namespace Klavern.RaceSheet;

/// <summary>Plays a race as the player sees it and puts its pictures side by side, each with its time and its camera.</summary>
internal static class ContactSheet
{
    private const int SheetWidth = 2400, CaptionHeight = 20;
    private const double SecondsAfterFinish = 6;

    private sealed record Shot(SKImage Picture, string Caption);

    public static void Write(Options options)
    {
        // Comes before the race is run and loaded, so that shared random numbers begin at the same
        // point for the same seed.
        SharedRandom.Seed(options.Seed);
        var race = TrialRace.Run(options.Conditions, options.Seed, options.Location);
        Stage.Load(race);
        GameWindow.RunFrame();
        // Play is lazy and the elements are evaluated in order, so the first picture is taken
        // before StartRace is called.
        List<Shot> shots = [Take(), .. Play(options, race, options.To ?? race.WinningTime + SecondsAfterFinish)];
        Save(shots, options.Columns, options.File);
        Console.WriteLine($"{shots.Count} pictures in {options.File}");
    }

    private static IEnumerable<Shot> Play(Options options, RaceResult race, double end)
    {
        var clock = Stage.Track.Simulator!;
        Stage.Track.StartRace();
        clock.SetPlaybackSpeed(options.Speed);
        Stage.Track.TuneCameraForPlaybackSpeed(isFast: options.Speed > 1);
        // Without a start time the first picture waits for one interval, as the start has been
        // taken already: every 2 gives 2, 4, 6, while from 5 gives 5, 7, 9.
        double next = options.From > 0 ? options.From : options.Every, skip = options.Skip ?? double.PositiveInfinity;
        while (clock.PlaybackTime < end)
        {
            if (clock.PlaybackTime >= skip)
            {
                // Afterwards a picture is due at once, and the infinite skip time keeps this from
                // happening twice.
                Stage.Track.SkipToEnd();
                (next, skip) = (clock.PlaybackTime, double.PositiveInfinity);
            }
            if (clock.PlaybackTime >= race.WinningTime) Stage.Track.Director!.Portray(race.UserHorse!);
            if (clock.PlaybackTime < next)
            {
                Stage.RunUnseen();
                continue;
            }
            // Counts from the planned time, not from the clock, so that late frames do not add up.
            next += options.Every;
            yield return Take();
        }
    }

    private static Shot Take()
    {
        // The picture is copied through PNG into an image of its own, so the texture can be
        // disposed of here.
        using var picture = Stage.RunAndPhotograph();
        string caption = FormattableString.Invariant($"{Stage.Track.Simulator!.PlaybackTime:0.0} {Stage.Track.Director!.CurrentLocation}");
        return new Shot(SKImage.FromEncodedData(picture.EncodePng()), caption);
    }

    private static void Save(List<Shot> shots, int columns, string file)
    {
        // Twelve columns make pictures 200 wide, and 1920 x 1080 then gives a height of 112. They
        // are never enlarged.
        int width = Math.Min(SheetWidth / columns, shots[0].Picture.Width), height = width * shots[0].Picture.Height / shots[0].Picture.Width;
        // Rounds up: 25 pictures in 12 columns need 3 rows.
        int rows = (shots.Count + columns - 1) / columns;
        using var sheet = SKSurface.Create(new SKImageInfo(columns * width, rows * (height + CaptionHeight)));
        using var ink = new SKPaint { Color = SKColors.White, IsAntialias = true };
        using var font = new SKFont(SKTypeface.Default, 13);
        sheet.Canvas.Clear(SKColors.Black);
        foreach (var (i, shot) in shots.Index())
        {
            var place = SKRect.Create(i % columns * width, i / columns * (height + CaptionHeight), width - 2, height);
            sheet.Canvas.DrawImage(shot.Picture, place, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
            sheet.Canvas.DrawText(shot.Caption, place.Left + 2, place.Bottom + font.Size, SKTextAlign.Left, font, ink);
        }
        // The full path is taken first, so that a bare file name has a folder too.
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
        File.WriteAllBytes(file, sheet.Snapshot().Encode().ToArray());
    }
}
