using System.Numerics;

namespace Klavern;

/// <summary>The tints of the barn's things, multiplied with their painted material. Nothing behind a horse has the colour of a coat.</summary>
internal static class Tones
{
    public static readonly Vector3 Limewash = new(0.53f, 0.51f, 0.45f), Kickboard = new(0.115f, 0.205f, 0.16f),
        Oak = new(0.44f, 0.37f, 0.29f), Timber = new(0.24f, 0.185f, 0.135f),
        Iron = new(0.06f, 0.06f, 0.065f), Zinc = new(0.42f, 0.45f, 0.47f), Brass = new(1.0f, 0.66f, 0.22f),
        Rope = new(0.80f, 0.66f, 0.44f), Straw = new(0.80f, 0.60f, 0.27f), Hay = new(0.58f, 0.52f, 0.24f),
        Leather = new(0.22f, 0.10f, 0.05f), Cream = new(0.85f, 0.78f, 0.62f), Navy = new(0.06f, 0.10f, 0.26f), Claret = new(0.25f, 0.045f, 0.05f),
        Flame = new(7, 4.2f, 1.7f),
        Paint = new(0.40f, 0.37f, 0.31f), Trim = new(0.035f, 0.10f, 0.075f), Roof = new(0.06f, 0.065f, 0.075f),
        White = new(0.50f, 0.49f, 0.47f), Brick = new(0.15f, 0.08f, 0.06f);
}
