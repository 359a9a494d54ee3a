namespace Klavern;

/// <summary>The products that the app store sells for the game.</summary>
public sealed record IapConfig(string[] ProductIds);
