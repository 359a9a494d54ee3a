namespace Klavern;

/// <summary>Two tutorials are in use; the server decides which one a player follows.</summary>
public enum TutorialVersion
{
    V2 = 0,
    V3 = 1,
}
