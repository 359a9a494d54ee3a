namespace Klavern;

/// <summary>Tells the publisher how far new players get.</summary>
public static class TutorialStepReporter
{
    public static void ReportTutorialStepCompleted(string tutorialVersion, string step) { }
}
