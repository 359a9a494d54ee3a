namespace Klavern;

public enum TutorialVersion { V2, V3 }

/// <summary>Leads a new player through the first months.</summary>
public static class TutorialManager
{
    private static readonly HashSet<string> Completed = [];

    /// <summary>The names of all steps done on this device.</summary>
    public static List<string> CompletedSteps => [.. Completed.Union(User.Game.CachedTutorialSteps ?? [])];

    public static bool IsMyTutorialDone() => true;
    public static bool IsComplete(TutorialVersion version, string stepName) => CompletedSteps.Contains(stepName);

    public static void Complete(string stepName, bool reportToServerImmediately = false, Action? onSuccess = null)
    {
        Completed.Add(stepName);
        if (reportToServerImmediately) Game.CompleteTutorialSteps(stepName, onSuccess);
    }
}
