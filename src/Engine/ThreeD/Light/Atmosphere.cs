using System.Numerics;

namespace Klavern.Engine;

/// <summary>
/// Sun, light of the sky, fog and the sky itself. The world has one at a time; a camera may bring its own, as a
/// portrait does that looks the same by day and by night. Light colours may exceed 1.
/// </summary>
public sealed class Atmosphere
{
    public static Atmosphere Current { get; set; } = new();

    /// <summary>From the ground towards the sun.</summary>
    public Vector3 SunDirection = Vector3.Normalize(new Vector3(0.55f, 0.80f, -0.15f));
    public Color SunLight = new(2.6f, 2.42f, 2.13f);

    /// <summary>What reaches a face that looks up, and one that looks down.</summary>
    public Color SkyLight = new(0.61f, 0.72f, 0.92f);
    public Color GroundLight = new(0.23f, 0.23f, 0.13f);

    /// <summary>As it is seen on the screen.</summary>
    public Color FogColor = new(0.95f, 0.98f, 1);

    /// <summary>0 is clear air; over a distance of 1 / density, two thirds are fog.</summary>
    public float FogDensity;

    /// <summary>The air is clear up to this distance, so that a long lens still shows its subject in full colour.</summary>
    public float FogStart;

    /// <summary>0 by day, 1 at night: for shaders of things that lamps light, or that shine by themselves.</summary>
    public float Darkness;

    public Sky? Sky;

    /// <summary>Nothing farther from the camera throws a shadow; 0 switches shadows off.</summary>
    public float ShadowDistance = 120;

    /// <summary>The radius that the one shadow map covers at most; casters farther from the middle of the picture go without.</summary>
    public float WidestShadows = float.PositiveInfinity;

    /// <summary>Taps more of the shadow map for softer edges: for portraits.</summary>
    public bool HasSoftShadows;

    /// <summary>Where the air moves, and how far it bends hair and leaves.</summary>
    public Vector3 Breeze = new(0.02f, 0, 0.01f);

    /// <summary>Lights the world anew with the colours of the sky over it.</summary>
    public void TakeAmbientFromSky()
    {
        if (Sky == null) return;
        SkyLight = Scale(Sky.Average, 1.15f);
        GroundLight = Scale(Color.Lerp(Sky.Average, new Color(0.30f, 0.36f, 0.16f), 0.7f), 0.45f);
    }

    private static Color Scale(Color color, float by) => new(color.R * by, color.G * by, color.B * by);
}
