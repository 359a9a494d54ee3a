namespace Klavern;

public enum ResourceType { Hard, Soft, Item }

/// <summary>An amount of a currency or an item, as the economy reports name it.</summary>
public sealed record Resource(ResourceType ResourceType, string Name, long Amount);
