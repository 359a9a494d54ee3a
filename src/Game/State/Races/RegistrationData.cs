namespace Klavern;

/// <summary>One entrant of a race with his horse, which belongs to this race alone.</summary>
public sealed class RegistrationData(Model.RegistrationData record, bool isUser)
{
    /// <summary>The id of the entrant within the race.</summary>
    public string Signature { get; } = record.Signature;

    /// <summary>Whether this is the player's own entry.</summary>
    public bool IsUser { get; } = isUser;

    public string UserName { get; } = record.UserName;
    public uint OwnerLevel { get; } = record.OwnerLevel;
    public string? ProfilePicture { get; } = record.ProfilePicture;

    /// <summary>The owner's picture, or else the pattern of his silks.</summary>
    public string Picture => string.IsNullOrEmpty(ProfilePicture) ? Colors.Pattern : ProfilePicture;

    /// <summary>The stall in the starting gate.</summary>
    public int PostPosition { get; } = record.PostPosition;
    public string? FlagCode { get; } = record.FlagCode;
    public TeamColors Colors { get; } = new(record.Colors);
    public Horse Horse { get; } = new(record.Horse);
}
