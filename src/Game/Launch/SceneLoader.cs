using Klavern.Engine;
using Klavern.Scheduling;

namespace Klavern;

/// <summary>Replaces the running scene by the one that the rest of the game plays in.</summary>
public sealed class SceneLoader : BkSingleton<SceneLoader>
{
    public void LoadFrontEndScene() => StartRoutine(Load());

    /// <summary>The racecourse stands in the front-end scene already: only its light is set.</summary>
    public void LoadRaceScene(RaceConditions conditions, Action? onComplete)
    {
        bool isRaining = conditions.Weather == WeatherConditions.RAINY, isOvercast = conditions.Weather == WeatherConditions.OVERCAST;
        if (conditions.Time == TimeOfDay.NIGHT) LightingScenarioSwitcher.Instance?.LoadNightLighting(isRaining, isOvercast);
        else LightingScenarioSwitcher.Instance?.LoadDayLighting(isRaining, isOvercast);
        SwrveWrapper.FlushSwrve();
        onComplete?.Invoke();
    }

    /// <summary>On the first start horse and barn may still be in the making: the splash screen then shows how far they are.</summary>
    private static IEnumerator<Wait?> Load()
    {
        SwrveWrapper.FlushSwrve();
        var models = Lockstep.Await(Task.WhenAll(HorseModel.Ready, BarnModel.Ready, Trees.Ready));
        if (GameWindow.IsOpen && !models.IsCompleted)
        {
            InitializeBroadcaster.Broadcast("loadingmodels");
            while (!models.IsCompleted)
            {
                InitializeBroadcaster.BroadcastDownloadProgress(HorseModel.Progress * 0.8f + BarnModel.Progress * 0.2f);
                yield return null;
            }
        }
        // Coats are painted in the order of asking: first those that the first screen shows. The hub's race waits for its own.
        bool showsRace = SplashScreen.LeadsToHub;
        if (showsRace) _ = TextureManager.Instance.PaintCoats(FrontEndRaceSimInterface.GetFakeRaceResult().ResultsByHorse.Keys);
        var firstCoat = TextureManager.Instance.PaintCoats(User.CurrentHorse is { } shown ? [shown] : []);
        _ = TextureManager.Instance.PaintCoats(User.Stable.OrderedHorses);
        while (!showsRace && !firstCoat.IsCompleted) yield return null;
        World.DestroyScene();
        FrontEndScene.Build();
        LaunchClock.Mark("the barn");
    }
}
