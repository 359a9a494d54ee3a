using System.Numerics;
using Klavern.Engine.Modelling;

namespace Klavern.Engine;

/// <summary>Paints a sky from a few numbers: its colours from top to horizon, the sun's glow, clouds and stars.</summary>
public sealed record SkyPainter
{
    private const int Width = 2048, Height = 512;

    public Color Zenith { get; init; } = new(0.20f, 0.42f, 0.74f);
    public Color Middle { get; init; } = new(0.45f, 0.66f, 0.88f);
    public Color Horizon { get; init; } = new(0.84f, 0.91f, 0.97f);

    public Vector3 SunDirection { get; init; } = Vector3.Normalize(new Vector3(0.55f, 0.80f, -0.15f));
    public Color SunGlow { get; init; } = new(1, 0.93f, 0.78f, 0.8f);

    /// <summary>0 a clear sky, 1 one cloud from end to end.</summary>
    public float Clouds { get; init; } = 0.35f;
    public Color CloudLight { get; init; } = new(1, 0.99f, 0.97f);
    public Color CloudShade { get; init; } = new(0.66f, 0.73f, 0.82f);

    /// <summary>How many degrees heaped clouds rise over the horizon, which is all the sky that a long lens sees.</summary>
    public float CloudBank { get; init; }

    /// <summary>How many of the sky's places hold a star; 0 by day.</summary>
    public float Stars { get; init; }

    public Sky Paint(string name) => Sky.Of(name, PaintPicture());

    /// <summary>The picture alone, which may be painted on any thread and kept in a file.</summary>
    public Bitmap PaintPicture() => Bitmap.Paint(Width, Height, (x, y) =>
    {
        var color = ColorAt(DirectionOf(x, y));
        return new Vector4(color.R, color.G, color.B, color.A);
    });

    private static Vector3 DirectionOf(int x, int y)
    {
        float turn = MathF.Tau * ((x + 0.5f) / Width - 0.5f), height = MathF.PI / 2 * (1 - (y + 0.5f) / Height);
        return new Vector3(MathF.Sin(turn) * MathF.Cos(height), MathF.Sin(height), MathF.Cos(turn) * MathF.Cos(height));
    }

    private Color ColorAt(Vector3 direction)
    {
        float height = direction.Y;
        var color = Color.Lerp(Color.Lerp(Horizon, Middle, Curves.Smooth(0, 0.30f, height)), Zenith, Curves.Smooth(0.15f, 0.95f, height));
        if (Stars > 0) color = AddStars(color, direction);
        float towardsSun = MathF.Max(0, Vector3.Dot(direction, SunDirection));
        float glow = 0.25f * MathF.Pow(towardsSun, 6) + 0.40f * MathF.Pow(towardsSun, 80) + 2 * MathF.Pow(towardsSun, 6000);
        color = Color.Lerp(color, SunGlow.WithAlpha(1), glow * SunGlow.A);
        color = Clouds <= 0 ? color.WithAlpha(1) : AddClouds(color, direction, towardsSun);
        return CloudBank <= 0 ? color : AddCloudBank(color, direction);
    }

    /// <summary>Adds clouds as seen from the side: bright where they thin out upwards, shaded at their flat bottoms.</summary>
    private Color AddCloudBank(Color sky, Vector3 direction)
    {
        float height = direction.Y / MathF.Sin(CloudBank * MathF.PI / 180);
        if (height >= 1) return sky;
        var place = direction * new Vector3(9, 30, 9);
        float here = Noise.Clouds(place, 5), above = Noise.Clouds(place + new Vector3(0.05f, 0.2f, 0), 5);
        float cover = Curves.Smooth(0, 0.07f, here - float.Lerp(0.66f, 0.32f, Clouds) - 0.3f * Curves.Smooth(0.55f, 1, height));
        var cloud = Color.Lerp(CloudShade, CloudLight, 0.68f + (here - above) * 4.5f);
        return Color.Lerp(sky, cloud, cover * 0.9f * Curves.Smooth(0, 0.25f, height) * Curves.Smooth(1, 0.85f, height)).WithAlpha(1);
    }

    /// <summary>Adds clouds overhead. They lie in a layer, so they crowd together towards the horizon; the side to the sun is bright.</summary>
    private Color AddClouds(Color sky, Vector3 direction, float towardsSun)
    {
        var place = new Vector3(direction.X, 0, direction.Z) / (direction.Y + 0.12f) * 1.7f;
        float here = Density(place), nearerSun = Density(place + new Vector3(SunDirection.X, 0, SunDirection.Z) * 0.22f);
        if (here <= 0) return sky.WithAlpha(1);
        float lit = Math.Clamp(0.62f + (here - nearerSun) * 1.3f - here * 0.25f, 0, 1);
        var cloud = Color.Lerp(CloudShade, CloudLight, lit + 0.25f * towardsSun);
        float haze = Curves.Smooth(0.0f, 0.14f, direction.Y);
        return Color.Lerp(sky, cloud, Curves.Smooth(0, 0.45f, here) * 0.92f * haze).WithAlpha(1);
    }

    private float Density(Vector3 place)
    {
        float threshold = float.Lerp(0.72f, 0.22f, Clouds);
        return MathF.Max(0, Noise.Clouds(place + new Vector3(31, 7, 13), 5) - threshold) * 3;
    }

    private Color AddStars(Color sky, Vector3 direction)
    {
        var cell = direction * 330;
        float chance = Noise.Value(new Vector3(MathF.Floor(cell.X), MathF.Floor(cell.Y), MathF.Floor(cell.Z)));
        if (chance < 1 - Stars) return sky;
        float shine = (chance - 1 + Stars) / Stars * Curves.Smooth(0.05f, 0.35f, direction.Y);
        return Color.Lerp(sky, Color.White, shine);
    }
}
