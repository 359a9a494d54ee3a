namespace Klavern.Model;

/// <summary>The keys of what the game tells about the player. The first key is misspelt on the wire.</summary>
public static class DemographicKeys
{
    public const string MinimumAge = "MinimimAge";
    public const string Language = "Language";
}
