using Klavern.Engine;
using Klavern.Model;

namespace Klavern;

/// <summary>
/// Leads a new player through the first months. Screens ask for their steps in order and play the first open one: the
/// presenter speaks, a control shines, and using it completes the step. Completed steps travel with the player's next
/// request, or at once; a step never opens again.
/// </summary>
public static class TutorialManager
{
    private const string SkipPreference = "SkipTutorial";

    private static readonly EngineLogger Log = new("TutorialManager");

    private static OrderedDictionary<string, bool> _steps = [];
    private static Action? _pendingCallback;
    private static UIScreenBase? _pendingScreen;

    public static TutorialVersion Version =>
        string.IsNullOrEmpty(User.Game.TutorialVersion) ? TutorialVersion.V2 : BkUtils.ParseEnum(User.Game.TutorialVersion, TutorialVersion.V2);

    /// <summary>The names of all completed steps, in the order of the tutorial.</summary>
    public static List<string> CompletedSteps
    {
        get
        {
            Log.Debug("Retrieving completed steps (probably for sending piggy back on a server message)");
            return [.. _steps.Where(step => step.Value).Select(step => step.Key)];
        }
    }

    /// <summary>The month in which the stable asks for the player's first breeding.</summary>
    public static bool HACKIsForcedBreedingMonth => User.Game.MonthsPlayed == 2;

    /// <summary>Sets up the steps of the player's tutorial. Call it after his state has arrived.</summary>
    public static void Init()
    {
        string? version = User.Game.TutorialVersion;
        Log.Info("TUTORIAL INIT VERSION " + version, "cyan");
        if (string.IsNullOrWhiteSpace(version) || version == nameof(TutorialVersion.V2)) _steps = Table(TutorialSteps.V2.All);
        else if (version == nameof(TutorialVersion.V3)) _steps = Table(TutorialSteps.V3.All);

        if (Preferences.Has(SkipPreference))
        {
            foreach (string step in _steps.Keys.ToList()) _steps[step] = true;
            return;
        }
        RectifyServerStepList(User.Game.CachedTutorialSteps ?? []);
        UIManager.OnScreenRefresh += OnScreenLoad;
        TransitionManager.OnScreenTransition += OnScreenTransition;
        ServerCache.OnGameStateUpdate += OnGameStateUpdate;
    }

    /// <summary>Forgets all steps, as a new start does. For tests.</summary>
    internal static void Reset()
    {
        (_steps, _pendingCallback, _pendingScreen) = ([], null, null);
        UIManager.OnScreenRefresh -= OnScreenLoad;
        TransitionManager.OnScreenTransition -= OnScreenTransition;
        ServerCache.OnGameStateUpdate -= OnGameStateUpdate;
    }

    /// <summary>Whether a step is complete. Those of the other tutorial always are: they never hold a screen back.</summary>
    public static bool IsComplete(TutorialVersion version, string stepName)
    {
        if (version != Version) return true;
        if (version == TutorialVersion.V3 && (_steps.ContainsKey(TutorialSteps.V2.SetTeamColors) || _steps.ContainsKey(TutorialSteps.V2.IntroToTv)))
        {
            Log.Error("Trying to show V3 tutorial steps, but I have V2 progress. Aborting!");
            return true;
        }
        return _steps.GetValueOrDefault(stepName);
    }

    public static bool IsMyTutorialDone() => Version switch
    {
        TutorialVersion.V2 => IsV2TutorialDone(),
        TutorialVersion.V3 => IsV3TutorialDone(),
        _ => true,
    };

    public static bool IsV2TutorialDone() => Version != TutorialVersion.V2 || _steps.GetValueOrDefault(TutorialSteps.V2.DerbyComing);
    public static bool IsV3TutorialDone() => Version != TutorialVersion.V3 || _steps.GetValueOrDefault(TutorialSteps.V3.CompletedTutorial);

    /// <param name="onSuccess">Runs when the server has the step: at once if it was complete, never for a step that waits for the next request.</param>
    public static void Complete(string stepName, bool reportToServerImmediately = false, Action? onSuccess = null)
    {
        if (!_steps.TryGetValue(stepName, out bool isComplete))
        {
            Log.Warning("Attempting to complete invalid tutorial step: " + stepName);
            return;
        }
        if (isComplete)
        {
            onSuccess?.Invoke();
            return;
        }
        var completed = WithClosingStep(stepName);
        foreach (string step in completed)
        {
            _steps[step] = true;
            Log.Debug($"Recording completion of step '{step}'");
        }
        if (!reportToServerImmediately) return;
        Log.Debug("Flushing tutorial steps to server");
        Game.CompleteTutorialSteps(completed, onSuccess);
    }

    /// <summary>Completes the step and reports it to the analytics funnel.</summary>
    public static void CompleteAndReport(string stepName, bool reportToServerImmediately = false)
    {
        Complete(stepName, reportToServerImmediately);
        TutorialStepReporter.ReportTutorialStepCompleted(Version, stepName);
    }

    /// <summary>Adds the steps that the server knows as complete. None is opened again.</summary>
    public static void RectifyServerStepList(List<string> completedSteps)
    {
        foreach (string step in completedSteps.SelectMany(WithClosingStep))
            if (_steps.ContainsKey(step)) _steps[step] = true;
    }

    /// <summary>Runs the callback once a view has arrived or is gone; without one, at the next transition of any.</summary>
    public static void WaitForTransitionComplete(Action callback, UIScreenBase? toWaitFor = null)
    {
        if (_pendingCallback != null && _pendingScreen is not { IsAlive: false }) Log.Error("Haven't processed last tutorial request yet!");
        (_pendingCallback, _pendingScreen) = (callback, toWaitFor);
    }

    /// <summary>
    /// The first control with a tutorial mark of that type, below the node or in the whole scene. When there is none it is logged, and null returned.
    /// </summary>
    public static UiRect? GetTutorialTarget(TutorialTarget.TargetType type, Node? transformToSearchIn = null)
    {
        var targets = transformToSearchIn?.GetComponentsInChildren<TutorialTarget>() ?? World.FindAll<TutorialTarget>();
        if (targets.FirstOrDefault(target => target.MyType == type) is { } found) return found.Rect;
        Log.Error("[TUTORIAL LOCK FAILED TO FIND " + type);
        return null;
    }

    private static OrderedDictionary<string, bool> Table(IReadOnlyList<string> steps) =>
        new(steps.Select(step => KeyValuePair.Create(step, false)));

    /// <summary>Adds the closing step to the checklist, which ends the tutorial. Both go together, so that no lost reply can keep it open for good.</summary>
    private static List<string> WithClosingStep(string stepName) =>
        stepName == TutorialSteps.V3.ChecklistIntro ? [stepName, TutorialSteps.V3.CompletedTutorial] : [stepName];

    private static void OnGameStateUpdate(GameState? record)
    {
        if (record != null) RectifyServerStepList(record.TutorialStepsCompleted);
    }

    private static void OnScreenTransition(UIScreenBase view)
    {
        if (_pendingCallback == null || _pendingScreen != null && _pendingScreen != view) return;
        var callback = _pendingCallback;
        (_pendingCallback, _pendingScreen) = (null, null);
        RunWhenSeen(view, callback);
    }

    /// <summary>
    /// Runs the callback at once, or as soon as the view is uncovered: it can arrive below the store, which opens again after the cards that were drawn there.
    /// </summary>
    internal static void RunWhenSeen(UIScreenBase view, Action callback)
    {
        if (view.Node.ActiveInHierarchy) callback();
        else UIManager.Instance.StartRoutine(Steps());

        IEnumerator<Wait?> Steps()
        {
            yield return Wait.Until(() => !view.IsAlive || view.Node.ActiveInHierarchy);
            if (view.IsAlive) callback();
        }
    }

    /// <summary>Ends the highlight when a new view opens; only the presenter may speak over it.</summary>
    private static void OnScreenLoad(UIScreenBase view, List<Screens> history)
    {
        if (view is not PopupTutorial) UIManager.Instance.ClearTutorialLocks();
    }
}
