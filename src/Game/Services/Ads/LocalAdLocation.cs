namespace Klavern;

/// <summary>Where the game offers a rewarded ad. The names go to the analytics.</summary>
public enum LocalAdLocation { PostRaceOffline, PostRaceOnline, Store }
