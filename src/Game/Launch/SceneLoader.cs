using Klavern.Engine;
using Klavern.Scheduling;

namespace Klavern;

/// <summary>Replaces the running scene by the one that the rest of the game plays in.</summary>
public sealed class SceneLoader : BkSingleton<SceneLoader>
{
    /// <summary>How long the start may take before the progress bar shows. A start that only reads what an earlier one has made needs none.</summary>
    private const double SecondsWithoutProgress = 1;

    public void LoadFrontEndScene() => StartRoutine(Load());

    /// <summary>Sets the light for a race. The racecourse itself is part of the front-end scene.</summary>
    public void LoadRaceScene(RaceConditions conditions, Action? onComplete)
    {
        bool isRaining = conditions.Weather == WeatherConditions.RAINY, isOvercast = conditions.Weather == WeatherConditions.OVERCAST;
        if (conditions.Time == TimeOfDay.NIGHT) LightingScenarioSwitcher.Instance?.LoadNightLighting(isRaining, isOvercast);
        else LightingScenarioSwitcher.Instance?.LoadDayLighting(isRaining, isOvercast);
        SwrveWrapper.FlushSwrve();
        onComplete?.Invoke();
    }

    /// <summary>
    /// Builds the scene once everything it needs is made. On the first start models and coats may still be in the making: the splash screen then shows how far
    /// they are.
    /// </summary>
    private static IEnumerator<Wait?> Load()
    {
        SwrveWrapper.FlushSwrve();
        bool showsRace = SplashScreen.LeadsToHub, showsProgress = false;
        double begin = Clock.UnscaledTime;
        var course = showsRace && GameWindow.IsOpen ? BarnModel.Ready.ContinueWith(_ => CourseModel.Ready, TaskScheduler.Default).Unwrap() : Task.CompletedTask;
        var models = Lockstep.Await(Task.WhenAll(HorseModel.Ready, BarnModel.Ready, Trees.Ready, course));
        while (GameWindow.IsOpen && !models.IsCompleted)
        {
            ShowProgress(HorseModel.Progress * 0.5f + BarnModel.Progress * 0.15f + CourseModel.Progress * 0.2f);
            yield return null;
        }

        // Coats are painted in the order of asking: first those that the first screen shows.
        IEnumerable<Horse> shown = showsRace ? FrontEndRaceSimInterface.GetFakeRaceResult().ResultsByHorse.Keys : User.CurrentHorse is { } own ? [own] : [];
        var coats = shown.Select(horse => TextureManager.Instance.PaintCoats([horse], keepsOnDisk: true)).ToList();
        _ = TextureManager.Instance.PaintCoats(User.Stable.OrderedHorses.OrderBy(horse => horse != User.CurrentHorse), keepsOnDisk: true);
        GameWindow.IsStarting &= showsRace;

        // The hub's race is set up meanwhile, and waits for its coats by itself.
        if (showsRace)
        {
            BuildScene();
            yield return null;
            begin = Clock.UnscaledTime;
        }
        while (!coats.TrueForAll(coat => coat.IsCompleted))
        {
            ShowProgress(0.85f + 0.15f * coats.Count(coat => coat.IsCompleted) / coats.Count);
            yield return null;
        }
        if (showsProgress) ShowProgress(1);
        if (!showsRace) BuildScene();

        void ShowProgress(float share)
        {
            if (!showsProgress && Clock.UnscaledTime - begin < SecondsWithoutProgress) return;
            if (!showsProgress) InitializeBroadcaster.Broadcast("loadingmodels");
            (showsProgress, GameWindow.IsStarting) = (true, false);
            InitializeBroadcaster.BroadcastDownloadProgress(share);
        }
    }

    private static void BuildScene()
    {
        World.DestroyScene();
        FrontEndScene.Build();
        LaunchClock.Mark("the barn");
    }
}
