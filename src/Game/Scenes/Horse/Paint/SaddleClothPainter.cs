using System.Numerics;
using Klavern.Engine.Modelling;

namespace Klavern;

/// <summary>
/// The numbered saddle cloth, once for each side of the horse. Numbers stand in the middle of the picture's width,
/// so that turning the picture round leaves them where they are.
/// </summary>
internal static class SaddleClothPainter
{
    public const int Width = 256, Height = 512;

    /// <summary>How much of the cloth lies behind the rider's leg, in metres.</summary>
    public const float Length = 0.35f;

    /// <summary>The way from the spine to the hem, in metres.</summary>
    public const float Drop = 0.44f;

    private const float NumberHeight = 0.19f, NumberAboveHem = 0.155f;

    private static readonly Vector3 Linen = new(0.95f, 0.95f, 0.93f);
    private static readonly Vector3 Ink = new(0.06f, 0.06f, 0.08f);
    private static readonly Vector3 Piping = new(0.07f, 0.17f, 0.13f);

    public static Bitmap Draw(int number)
    {
        var figures = new Lettering($"{number}");
        return Bitmap.Paint(Width, Height, (x, y) =>
        {
            Vector2 place = new((x + 0.5f) / Width, (y + 0.5f) / Height);
            bool isLeftSide = place.Y < 0.5f;
            // Both hems are at the outer edges, and each side is read with the horse's spine on top.
            float up = (isLeftSide ? place.Y : 1 - place.Y) * 2 * Drop, across = ((isLeftSide ? 1 - place.X : place.X) - 0.5f) * Length;
            float ink = figures.Cover(new Vector2(across, up - NumberAboveHem) / NumberHeight);
            float binding = Curves.Smooth(0.016f, 0.013f, MathF.Min(up, place.X * Length));
            float weave = 0.97f + 0.03f * Noise.Value(new Vector3(x * 0.9f, y * 0.9f, 0));
            return new Vector4(Vector3.Lerp(Vector3.Lerp(Linen, Piping, binding), Ink, ink) * weave, 1);
        });
    }
}
