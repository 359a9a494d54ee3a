using System.Numerics;
using Klavern.Engine.Modelling;

namespace Klavern;

/// <summary>
/// All lettering of the racecourse in one picture. Signs stand in the middle of their rows, so that mirroring the picture mirrors each in its
/// place.
/// </summary>
internal static class SignPicture
{
    private const int Size = 1024, Row = 128, Figures = 12;
    private const string Name = "KLAVERN TURF";

    private static readonly Vector3 Ink = new(0.07f, 0.19f, 0.14f), Paper = new(0.85f, 0.82f, 0.74f);
    private static readonly Vector3 Red = new(0.52f, 0.12f, 0.11f), Marigold = new(0.78f, 0.55f, 0.18f), Blue = new(0.18f, 0.33f, 0.56f);

    public static (Vector2, Vector2) DarkName => Area(0, 0, Size, Row);
    public static (Vector2, Vector2) LightName => Area(0, Row, Size, Row);
    public static (Vector2, Vector2) Finish => Area(256, 2 * Row, 512, Row);
    public static (Vector2, Vector2) Board => Area(0, 4 * Row, Size, 4 * Row);

    public static (Vector2, Vector2) Number(int number) => Area((number - 1) * Size / (float)Figures, 3 * Row + 14, Size / (float)Figures, 100);

    public static Bitmap Paint()
    {
        Lettering name = new(Name), finish = new("FINISH");
        var numbers = Enumerable.Range(1, Figures).Select(number => new Lettering($"{number}")).ToArray();
        return Bitmap.Paint(Size, Size, (x, y) =>
        {
            var place = new Vector2(x - Size / 2, Row / 2 - y % Row);
            return new Vector4((y / Row) switch
            {
                0 => Vector3.Lerp(Striped(place, Ink, Paper), Paper, name.Cover(place / 74)),
                1 => Vector3.Lerp(Striped(place, Paper, Ink), Ink, name.Cover(place / 74)),
                2 => Vector3.Lerp(Red, Paper, finish.Cover(place / 88)),
                3 => Vector3.Lerp(Paper, Ink * 0.6f,
                    numbers[x * Figures / Size].Cover(place with { X = (x * Figures % Size - Size / 2) / Figures } / new Vector2(54, 66))),
                4 => Vector3.Lerp(Ink, Marigold, name.Cover(place / 80)),
                _ => Runners(x, y - 5 * Row, numbers),
            }, 1);
        });
    }

    /// <summary>A sign's ground with the three stripes of the game's silks at both ends.</summary>
    private static Vector3 Striped(Vector2 place, Vector3 ground, Vector3 trim) => (int)(MathF.Abs(place.X + place.Y / 4) / 26) switch
    {
        15 => Marigold,
        16 => trim,
        17 => Blue,
        _ => ground,
    };

    /// <summary>The board's three rows of runners, each a number and a bar of lamps.</summary>
    private static Vector3 Runners(int x, int y, Lettering[] numbers)
    {
        int runner = y / Row * 4 + x / 256;
        var place = new Vector2(x % 256 - 60, Row / 2 - y % Row);
        if (MathF.Abs(place.X) < 44 && MathF.Abs(place.Y) < 44) return Vector3.Lerp(Paper, Ink, numbers[runner].Cover(place / 56));
        bool isLamp = place.X > 60 && place.X < 100 + 90 * Noise.Hash(runner, 1, 1) && MathF.Abs(place.Y) < 24 && x % 16 < 11 && y % 16 < 11;
        return isLamp ? Marigold : Ink * 0.55f;
    }

    private static (Vector2, Vector2) Area(float left, float top, float width, float height) =>
        (new Vector2(left + 2, top + 4) / Size, new Vector2(left + width - 2, top + height - 4) / Size);
}
