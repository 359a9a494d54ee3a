namespace Klavern;

/// <summary>Leads a new player through the first months.</summary>
public static class TutorialManager
{
    public static bool IsMyTutorialDone() => true;
}
