using Klavern.Engine;

namespace Klavern;

/// <summary>
/// The racecourse's two lighting setups: by the sun, and by floodlights that take the sun's place. Where their light pools is painted on the scenery,
/// and shows with the darkness.
/// </summary>
public sealed class LevelLightmapData
{
    public const int Day = 0, Night = 1;

    private static readonly Mood Clear = new(new(2.7f, 2.4f, 1.98f), new(0.56f, 0.66f, 0.86f), new(0.66f, 0.58f, 0.44f), FogStart: 400);
    private static readonly Mood Overcast = new(new(1.05f, 1.02f, 0.95f), new(1.02f, 1.08f, 1.16f), new(0.50f, 0.49f, 0.42f), FogStart: 360);
    private static readonly Mood Rain = new(new(0.88f, 0.90f, 0.95f), new(0.66f, 0.75f, 0.92f), new(0.42f, 0.43f, 0.42f), FogStart: 260);
    private static readonly Mood Floodlit = new(new(2.15f, 2.22f, 2.35f), new(0.42f, 0.48f, 0.70f), new(0.42f, 0.40f, 0.44f), FogStart: 420);
    private static readonly Mood FloodlitRain = new(new(1.75f, 1.88f, 2.15f), new(0.42f, 0.50f, 0.76f), new(0.36f, 0.37f, 0.46f), FogStart: 380);

    /// <summary>The number of the lighting setup in use; -1 before the first.</summary>
    public int CurrentScenario { get; private set; } = -1;

    public void LoadLightingScenario(int index) => CurrentScenario = index;

    /// <summary>Lights the air for the weather. Even under clouds some light keeps its direction, or the horses would lose their shadows and float.</summary>
    internal void Light(Atmosphere air, bool isRaining, bool isOvercast)
    {
        bool isNight = CurrentScenario == Night;
        (air.SunLight, air.SkyLight, air.GroundLight, air.FogStart) =
            isNight ? (isRaining ? FloodlitRain : Floodlit) : isRaining ? Rain : isOvercast ? Overcast : Clear;
        air.Darkness = isNight ? 1 : 0;
    }

    private sealed record Mood(Color Sun, Color Sky, Color Ground, float FogStart);
}
