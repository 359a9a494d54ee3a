namespace Klavern;

/// <summary>Where the game offers a sponsor's film. The names go to the analytics.</summary>
public enum LocalAdLocation { PostRaceOffline, PostRaceOnline, Store }
