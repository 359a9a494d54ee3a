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

    /// <summary>The part of the cloth behind the rider's leg, in metres.</summary>
    public const float Length = 0.36f;

    private const float Drop = 0.40f;
    private const float NumberHeight = 0.21f;

    private static readonly Vector3 Linen = new(0.95f, 0.95f, 0.93f);
    private static readonly Vector3 Ink = new(0.06f, 0.06f, 0.08f);
    private static readonly Vector3 Piping = new(0.12f, 0.20f, 0.42f);

    public static Bitmap Draw(int number) => Bitmap.Paint(Width, Height, (x, y) =>
    {
        Vector2 place = new((x + 0.5f) / Width, (y + 0.5f) / Height);
        bool isLeftSide = place.Y < 0.5f;
        // Both hems are at the outer edges, and each side is read with the horse's spine on top.
        float up = isLeftSide ? place.Y * 2 : (1 - place.Y) * 2, across = isLeftSide ? 1 - place.X : place.X;
        Vector2 box = new((across - 0.5f) * Length / NumberHeight + 0.5f, (up * Drop - 0.07f) / NumberHeight);
        float ink = box.Y is > -0.05f and < 1.05f ? Glyph.Cover(number.ToString(), box, 0.02f) : 0;
        float edge = MathF.Min(up * 1.1f, place.X * 0.8f);
        float weave = 0.97f + 0.03f * Noise.Value(new Vector3(x * 0.9f, y * 0.9f, 0));
        var cloth = edge is > 0.018f and < 0.042f ? Piping : Linen;
        return new Vector4(Vector3.Lerp(cloth, Ink, ink) * weave, 1);
    });
}
