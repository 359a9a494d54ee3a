using Klavern.Engine;
using Klavern.Scheduling;

namespace Klavern;

/// <summary>Sets the racecourse's light, sky, fog and lens flare for the weather, by day or by night.</summary>
public sealed class LightingScenarioSwitcher : Component
{
    private const float ThickFog = 0.0015f, ThinFog = 0.001f;

    public static LightingScenarioSwitcher? Instance { get => field is { IsAlive: true } ? field : null; private set; }

    /// <summary>The racecourse has air of its own, since the barn keeps changing the world's. <see cref="RacecourseView"/> hands it to a camera.</summary>
    public static Atmosphere Air { get; } = new() { SunDirection = CoursePlan.TowardsSun, ShadowDistance = 777, WidestShadows = 36 };

    public Node? SunnyLensFlare;
    public Node? NightLensFlare;

    public LevelLightmapData LocalLevelLightmapData { get; } = new();

    /// <summary>The path of the sky in force.</summary>
    public string Skybox { get; private set; } = "";

    public void LoadDayLighting(bool isRaining, bool isOvercast)
    {
        LocalLevelLightmapData.LoadLightingScenario(LevelLightmapData.Day);
        SetSkybox(TimeOfDay.DAY, isRaining, isOvercast);
        SunnyLensFlare!.SetActive(!isRaining && !isOvercast);
        NightLensFlare!.SetActive(false);
    }

    public void LoadNightLighting(bool isRaining, bool isOvercast)
    {
        LocalLevelLightmapData.LoadLightingScenario(LevelLightmapData.Night);
        SetSkybox(TimeOfDay.NIGHT, isRaining, isOvercast);
        SunnyLensFlare!.SetActive(false);
        NightLensFlare!.SetActive(true);
    }

    public void SetSkybox(TimeOfDay timeOfDay, bool isRaining, bool isOvercast)
    {
        (string sky, Air.FogColor, Air.FogDensity) = (timeOfDay == TimeOfDay.NIGHT, isRaining, isOvercast) switch
        {
            (true, true, _) => ("Rainy", new Color(0.156f, 0.17f, 0.4f), ThickFog),
            (true, false, true) => ("Rainy", new Color(0, 0.1f, 0.4f), ThickFog),
            (true, false, false) => ("Night", new Color(0.22f, 0.29f, 0.47f), ThickFog),
            (false, false, false) => ("Sunny", new Color(0.95f, 0.98f, 1), ThinFog),
            _ => ("RainyDay", new Color(0.5f, 0.54f, 0.57f), ThickFog),
        };
        Skybox = Skies.Folder + sky;
        LocalLevelLightmapData.Light(Air, isRaining, isOvercast);
        if (Racecourse.IsSetUp) ShowSky(); // The start may put it up before this component is created.
    }

    /// <summary>Reads the sky's picture, which can wait until somebody looks.</summary>
    internal void ShowSky()
    {
        if (GameWindow.IsOpen) Air.Sky = Assets.Load<Sky>(Skybox);
    }

    protected override void OnCreate()
    {
        Instance = this;
        SunnyLensFlare ??= Layouts.Instantiate("Environment/SunFlare", Node);
        NightLensFlare ??= Layouts.Instantiate("Environment/NightFlare", Node);
        LoadDayLighting(isRaining: false, isOvercast: false);
    }
}
