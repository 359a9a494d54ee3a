namespace Klavern;

/// <summary>The social accounts that the player signs in with.</summary>
public sealed class FederatedCredentials
{
    public string? FacebookId { get; set; }
    public string? FacebookToken { get; set; }
    public string? GoogleId { get; set; }
    public string? GoogleToken { get; set; }
}
