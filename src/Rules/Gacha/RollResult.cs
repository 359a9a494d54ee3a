namespace Klavern;

/// <summary>One roll as the server performed it.</summary>
public sealed record RollResult
{
    public string BucketSelected { get; init; } = "";
    public AwardEnvelope? GachaEnvelope { get; init; }
}
