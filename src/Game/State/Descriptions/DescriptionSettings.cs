namespace Klavern;

public enum DescriptionTopics { Any, Visuals, Fitnesses, Attributes, Styles, Skills, Histories }

/// <summary>Whether only what the player has found out is told.</summary>
public enum KnowledgeSettings { Player, Omniscient }

public enum SortOrder { Appearance, Random, AscendingValue, DescendingValue }

/// <summary>Which of a skill's texts is told.</summary>
public enum DescriptionType { LocalizeOnly, Brief, Quality, Tutorial }

public sealed record DescriptionSettings
{
    public KnowledgeSettings KnowledgeLevel { get; init; }
    public SortOrder SortOrder { get; init; }
    public DescriptionType DescriptionType { get; init; }

    /// <summary>Passes over traits without a text, which otherwise give an empty entry.</summary>
    public bool ShouldForceFullList { get; init; }
}
