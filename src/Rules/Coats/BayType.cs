namespace Klavern;

/// <summary>Where the secondary colour of a coat shows.</summary>
public enum BayType { None, SealBay, Bay, WildBay }
