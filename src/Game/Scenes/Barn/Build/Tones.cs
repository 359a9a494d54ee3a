using System.Numerics;

namespace Klavern;

/// <summary>Colours of the barn's things, multiplied with their painted material.</summary>
internal static class Tones
{
    public static readonly Vector3 Wall = new(0.56f, 0.41f, 0.27f), Kickboard = new(0.40f, 0.265f, 0.16f), Timber = new(0.36f, 0.25f, 0.16f),
        Iron = new(0.10f, 0.10f, 0.11f), Rope = new(0.80f, 0.66f, 0.44f), Straw = new(0.95f, 0.76f, 0.36f), Zinc = new(0.42f, 0.45f, 0.47f),
        Leather = new(0.30f, 0.13f, 0.06f), Green = new(0.05f, 0.16f, 0.11f), Cream = new(0.85f, 0.78f, 0.62f), Flame = new(9, 5.5f, 2.2f),
        Paint = new(0.80f, 0.76f, 0.66f), Trim = new(0.045f, 0.13f, 0.10f), Roof = new(0.12f, 0.13f, 0.14f), White = new(0.85f, 0.84f, 0.80f);
}
