using Klavern.Engine;

namespace Klavern;

/// <summary>The racecourse's four skies, by the last part of their paths.</summary>
internal static class Skies
{
    public const string Folder = "Environment/Skyboxes/";

    public static readonly Dictionary<string, SkyPainter> All = new()
    {
        ["Sunny"] = new()
        {
            SunDirection = CoursePlan.TowardsSun, Clouds = 0.3f, CloudBank = 13,
            Middle = new(0.36f, 0.60f, 0.88f), Horizon = new(0.62f, 0.79f, 0.94f), CloudShade = new(0.72f, 0.79f, 0.89f),
        },
        ["RainyDay"] = new()
        {
            SunDirection = CoursePlan.TowardsSun, SunGlow = Color.Clear, Clouds = 0.85f, CloudBank = 16,
            Zenith = new(0.50f, 0.54f, 0.59f), Middle = new(0.58f, 0.62f, 0.66f), Horizon = new(0.72f, 0.75f, 0.77f),
            CloudLight = new(0.70f, 0.73f, 0.76f), CloudShade = new(0.42f, 0.46f, 0.52f),
        },
        ["Night"] = new()
        {
            SunGlow = Color.Clear, Clouds = 0.1f, CloudBank = 10,
            Zenith = new(0.02f, 0.03f, 0.09f), Middle = new(0.05f, 0.08f, 0.20f), Horizon = new(0.15f, 0.20f, 0.38f),
            CloudLight = new(0.20f, 0.24f, 0.40f), CloudShade = new(0.10f, 0.13f, 0.27f),
        },
        ["Rainy"] = new()
        {
            SunGlow = Color.Clear, Clouds = 0.85f, CloudBank = 16,
            Zenith = new(0.04f, 0.05f, 0.11f), Middle = new(0.07f, 0.09f, 0.20f), Horizon = new(0.12f, 0.15f, 0.31f),
            CloudLight = new(0.16f, 0.18f, 0.32f), CloudShade = new(0.05f, 0.07f, 0.16f),
        },
    };
}
