namespace Klavern.Server;

/// <summary>Thrown for a request that the rules do not allow. Nothing of the action remains.</summary>
public sealed class Refusal(string message) : Exception(message);
