using System.Numerics;
using Klavern.Engine;
using Klavern.Scheduling;

namespace Klavern;

/// <summary>The rain of a race: in the world, and over the picture.</summary>
public static class WeatherManager
{
    private const string BASE = "Environment/", PARTICLES = "Particles/";

    /// <summary>The weather of the last race, also after it.</summary>
    public static WeatherConditions Weather { get; private set; }

    /// <summary>The rain in the world, which falls around its node: hang it under the horse to follow.</summary>
    public static Node? WeatherParticles { get => field is { IsAlive: true } ? field : null; private set; }

    /// <summary>The rain over the picture, which begins hidden: see <see cref="RacetrackManager.ShowConditions"/>.</summary>
    public static Node? RainOverlay { get => field is { IsAlive: true } ? field : null; private set; }

    public static void SetWeather(RaceConditions conditions)
    {
        Racecourse.SetUp();
        Cleanup();
        Weather = conditions.Weather ?? WeatherConditions.CLEAR;
        SetParticles(Weather);
        SetOverlays(Weather);
    }

    public static void Cleanup()
    {
        if (RainOverlay is { } overlay)
        {
            overlay.Destroy();
            Logger.Info("ACTUALLY cleaned up RainOverlay");
        }
        WeatherParticles?.Destroy();
        (RainOverlay, WeatherParticles) = (null, null);
    }

    public static void SetParticles(WeatherConditions weather)
    {
        if (weather != WeatherConditions.RAINY) return;
        WeatherParticles = Layouts.Instantiate(BASE + PARTICLES + "Rain");
        WeatherParticles.LocalScale = new Vector3(SharedRandom.Range(0.5f, 1));
    }

    public static void SetOverlays(WeatherConditions weather)
    {
        if (weather != WeatherConditions.RAINY || !UIManager.Exists) return;
        RainOverlay = UIManager.Instance.InstantiateScreenObject("UIRainOverlay");
        RainOverlay.SetParent(UIManager.Instance.LayerBackground);
        RainOverlay.SetActive(false);
        InRaceScreen.OnRacePause += RainOverlay.GetComponent<UIRainOverlay>()!.CheckRain;
    }
}
