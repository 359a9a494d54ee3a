using System.Numerics;
using Klavern.Engine;

namespace Klavern;

/// <summary>The racecourse's two ways of being lit: by the sun, and by floodlights that take the sun's place.</summary>
public sealed class LevelLightmapData
{
    public const int Day = 0, Night = 1;

    /// <summary>-1 before the first.</summary>
    public int CurrentScenario { get; private set; } = -1;

    public void LoadLightingScenario(int index) => CurrentScenario = index;

    internal void Light(Atmosphere air, bool isRaining, bool isOvercast) => air.SunDirection = Vector3.Normalize(new Vector3(-0.55f, 0.75f, 0.2f));
}
