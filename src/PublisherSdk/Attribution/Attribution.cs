namespace Klavern.PublisherSdk;

/// <summary>The attribution: which advertisement brought this player to the game.</summary>
public sealed record Attribution
{
    /// <summary>The attribution service's id of the device.</summary>
    public string? Adid { get; init; }
    public string? Network { get; init; }
    public string? AdGroup { get; init; }
    public string? Campaign { get; init; }
    public string? Creative { get; init; }
    public string? ClickLabel { get; init; }
    public string? TrackerName { get; init; }
    public string? TrackerToken { get; init; }
}
