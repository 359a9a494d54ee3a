namespace Klavern.Model;

/// <summary>Holds nothing yet.</summary>
public sealed record UserPreferences;
