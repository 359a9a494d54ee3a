namespace Klavern;

public enum DescriptionTopics { Any, Visuals, Fitnesses, Attributes, Styles, Skills, Histories }

/// <summary>Whether descriptions tell only what the player has found out, or everything.</summary>
public enum KnowledgeSettings { Player, Omniscient }

public enum SortOrder { Appearance, Random, AscendingValue, DescendingValue }

/// <summary>Which of the texts about a skill is used.</summary>
public enum DescriptionType { LocalizeOnly, Brief, Quality, Tutorial }

public sealed record DescriptionSettings
{
    public KnowledgeSettings KnowledgeLevel { get; init; }
    public SortOrder SortOrder { get; init; }
    public DescriptionType DescriptionType { get; init; }

    /// <summary>Whether traits without a text are left out. Otherwise they give an empty entry.</summary>
    public bool ShouldForceFullList { get; init; }
}
