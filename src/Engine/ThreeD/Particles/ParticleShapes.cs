using System.Numerics;
using Klavern.Engine.Modelling;

namespace Klavern.Engine;

public enum ParticleShape { Dot, Puff, Crumb, Ring, Flake }

/// <summary>The white pictures that particles are drawn with.</summary>
internal static class ParticleShapes
{
    private const int Size = 64;
    private static readonly Dictionary<ParticleShape, Texture> Pictures = [];

    public static Texture PictureOf(ParticleShape shape)
    {
        if (Pictures.TryGetValue(shape, out var known)) return known;
        var pixels = new Color32[Size * Size];
        for (int i = 0; i < pixels.Length; i++)
            pixels[i] = ColorAt(shape, new Vector3(i % Size + 0.5f, i / Size + 0.5f, 0) / (Size / 2f) - new Vector3(1, 1, 0));
        return Pictures[shape] = new Texture(Size, Size, pixels);
    }

    private static Color ColorAt(ParticleShape shape, Vector3 place)
    {
        float away = place.Length(), lumps = Noise.Clouds(place * 2.2f + new Vector3(5), 3), shade = 0.8f - 0.25f * place.Y;
        return shape switch
        {
            ParticleShape.Puff => new Color(1, 1, 1, Curves.Smooth(1, 0.1f, away) * Curves.Smooth(0.15f, 0.7f, lumps)),
            ParticleShape.Crumb => new Color(shade, shade, shade, Curves.Smooth(0.95f, 0.8f, away + 0.9f * (lumps - 0.35f))),
            // One that lies on the ground and is seen from the side.
            ParticleShape.Ring => new Color(1, 1, 1, Curves.Smooth(0.3f, 0, MathF.Abs((place * new Vector3(1, 3.5f, 0)).Length() - 0.7f))),
            // A slip of paper: confetti.
            ParticleShape.Flake => new Color(1, 1, 1, Curves.Smooth(0.9f, 0.8f, MathF.Max(MathF.Abs(place.X), 2 * MathF.Abs(place.Y)))),
            _ => new Color(1, 1, 1, Curves.Smooth(1, 0, away)),
        };
    }
}
