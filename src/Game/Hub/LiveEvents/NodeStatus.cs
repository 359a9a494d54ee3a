namespace Klavern;

/// <summary>A card's place in the chain of an event's tasks.</summary>
public enum NodeStatus { Complete, Locked, InProgress }
