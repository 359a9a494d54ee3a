namespace Klavern;

/// <summary>What a player's records refer to outside themselves.</summary>
public sealed record ValidationContext
{
    public required BkDateTime Now { get; init; }

    /// <summary>The studs of the breeding table.</summary>
    public required IReadOnlyCollection<string> StudIds { get; init; }

    /// <summary>The quests of the configuration.</summary>
    public required IReadOnlyCollection<string> QuestIds { get; init; }

    /// <summary>Horses that left the stable; no other horse may get their ids.</summary>
    public IReadOnlyCollection<string> FormerHorseIds { get; init; } = [];
}
