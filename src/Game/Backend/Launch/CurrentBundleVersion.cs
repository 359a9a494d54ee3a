namespace Klavern;

/// <summary>Which build of the game this is.</summary>
public static class CurrentBundleVersion
{
    public const string Version = "1.00.0000";
    public const int BuildNumber = 1;
}
