using System.Numerics;

namespace Klavern;

/// <summary>Colours of the barn's things, multiplied with their painted material. Nothing behind a horse has the colour of a coat.</summary>
internal static class Tones
{
    public static readonly Vector3 Limewash = new(0.53f, 0.51f, 0.45f), Kickboard = new(0.125f, 0.235f, 0.185f),
        Oak = new(0.62f, 0.52f, 0.40f), Timber = new(0.24f, 0.185f, 0.135f),
        Iron = new(0.06f, 0.06f, 0.065f), Zinc = new(0.42f, 0.45f, 0.47f), Brass = new(1.0f, 0.66f, 0.22f),
        Rope = new(0.80f, 0.66f, 0.44f), Straw = new(0.80f, 0.60f, 0.27f), Hay = new(0.58f, 0.52f, 0.24f),
        Leather = new(0.22f, 0.10f, 0.05f), Cream = new(0.85f, 0.78f, 0.62f), Navy = new(0.06f, 0.10f, 0.26f), Claret = new(0.25f, 0.045f, 0.05f),
        Flame = new(7, 4.2f, 1.7f),
        Paint = new(0.56f, 0.53f, 0.46f), Trim = new(0.035f, 0.10f, 0.075f), Roof = new(0.085f, 0.095f, 0.11f), White = new(0.62f, 0.61f, 0.58f), Brick = new(0.24f, 0.12f, 0.08f);
}
