/*
 * Holds four ready-made daylight settings and puts a chosen one on an Atmosphere. Apply sets sun,
 * sky, fog and ambient light together, and each setting keeps its sky once painted.
 */
using System.Numerics;
using Klavern.Engine;

namespace Klavern.HorseViewer;

/// <summary>Times of the day to judge a horse in.</summary>
internal sealed record Lighting(string Name, Vector3 Sun, Color SunLight, SkyPainter Painter)
{
    /// <summary>
    /// Empty until the first Apply. A copy made with "with" takes an already painted sky along,
    /// even if its Sun or Painter differs.
    /// </summary>
    private Sky? _sky;

    public static Lighting Afternoon { get; } = new("afternoon", new(0.74f, 0.66f, -0.16f), new(3.0f, 2.5f, 1.85f),
        new SkyPainter { Zenith = new(0.33f, 0.50f, 0.70f), Middle = new(0.62f, 0.72f, 0.80f), Horizon = new(0.93f, 0.89f, 0.79f), Clouds = 0.25f });

    public static Lighting Noon { get; } = new("noon", new(0.55f, 0.80f, -0.15f), new(2.6f, 2.42f, 2.13f), new SkyPainter());

    public static Lighting Evening { get; } = new("evening", new(0.85f, 0.30f, 0.35f), new(2.7f, 1.85f, 1.1f),
        new SkyPainter { Zenith = new(0.24f, 0.34f, 0.58f), Middle = new(0.62f, 0.60f, 0.68f), Horizon = new(0.98f, 0.80f, 0.60f) });

    public static Lighting Overcast { get; } = new("overcast", new(0.2f, 0.95f, 0.2f), new(0.7f, 0.7f, 0.7f),
        new SkyPainter { Zenith = new(0.60f, 0.65f, 0.71f), Middle = new(0.68f, 0.72f, 0.77f), Horizon = new(0.80f, 0.83f, 0.86f), Clouds = 0.9f });

    /// <summary>
    /// Must stay below the four settings, because static initializers run from top to bottom and
    /// would otherwise put nulls in the list.
    /// </summary>
    public static IReadOnlyList<Lighting> All { get; } = [Afternoon, Noon, Evening, Overcast];

    public void Apply(Atmosphere air)
    {
        air.SunDirection = Vector3.Normalize(Sun);
        air.SunLight = SunLight;
        // Uses the normalized direction set above, so the painted sky agrees with the sunlight.
        air.Sky = _sky ??= (Painter with { SunDirection = air.SunDirection }).Paint(Name);
        air.FogColor = Painter.Horizon;
        air.FogDensity = 0.004f;
        air.TakeAmbientFromSky();
    }
}
