/*
 * Collects equally sized pictures in memory and joins them into one PNG, row by row in the order
 * they were added. Both Add methods set the camera and leave posing, waiting and drawing to Take,
 * which reuses one target and stores its pixels for Save.
 */
using System.Numerics;
using Klavern.Engine;

namespace Klavern.HorseViewer;

/// <summary>Draws many views into one picture, to be judged at a glance.</summary>
internal sealed class PictureSheet(Studio studio, int columns, int width = 640, int height = 400)
{
    private readonly List<Color32[]> _pictures = [];
    private readonly RenderTexture _target = new(width, height, smoothing: 2);

    /// <summary>Adds a view of what the studio shows, once its coat is painted.</summary>
    /// <param name="moment">Seconds into the movement.</param>
    public void Add(Subject subject, float turn, double moment = 0, float distance = 7.6f, float rise = 6, Vector3? target = null)
    {
        (studio.Turn, studio.Distance, studio.Rise, studio.Target) =
            (turn, distance, rise, target ?? (subject.IsFoal ? new(0, 0.62f, 0.1f) : new(0, 1.08f, 0.22f)));
        studio.PlaceCamera();
        Take(subject, moment);
    }

    public void Add(Subject subject, Vector3 from, Vector3 to, float fieldOfView, double moment = 0)
    {
        // Put back afterwards because the other Add does not set a field of view and would go on
        // with this one.
        float usual = studio.Camera.FieldOfView;
        studio.Look(from, to, fieldOfView);
        Take(subject, moment);
        studio.Camera.FieldOfView = usual;
    }

    private void Take(Subject subject, double moment)
    {
        studio.Show(subject);
        // Each moment counts from 1.2 seconds after the subject is shown.
        studio.Advance(1.2 + moment);
        Photo.AwaitPaint();
        Photo.Take(studio.Camera, _target);
        _pictures.Add(_target.GetPixels());
    }

    public void Save(string path)
    {
        // Rounds up: 7 pictures in 3 columns need 3 rows, and the cells left over keep Color32's
        // default value.
        int rows = (_pictures.Count + columns - 1) / columns;
        var sheet = new Color32[columns * width * rows * height];
        for (int i = 0; i < _pictures.Count; i++)
        {
            // With 3 columns of 640 by 400, picture 4 starts at 640 across and 400 down.
            int left = i % columns * width, top = i / columns * height;
            for (int y = 0; y < height; y++)
                _pictures[i].AsSpan(y * width, width).CopyTo(sheet.AsSpan((top + y) * columns * width + left));
        }
        File.WriteAllBytes(path, new Texture(columns * width, rows * height, sheet).EncodePng());
        Console.WriteLine($"{_pictures.Count} pictures in {path}");
    }
}
