namespace Klavern;

/// <summary>How far new players get. As with <see cref="AnalyticsReporter"/>, nothing is sent.</summary>
public static class TutorialStepReporter
{
    public static void ReportTutorialStepCompleted(string tutorialVersion, string step) { }
}
