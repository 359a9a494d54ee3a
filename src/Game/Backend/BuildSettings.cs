using Klavern.Engine;

namespace Klavern;

/// <summary>Addresses and keys that belong to one release of the game. An empty link hides its button.</summary>
[KeptAcrossTests]
public sealed record BuildSettings
{
    private static BuildSettings? _current;

    public static BuildSettings Current
    {
        get => _current ??= Assets.Load<string>("BuildSettings") is { } text ? KlavernJson.Read<BuildSettings>(text)! : new BuildSettings();
        set => _current = value;
    }

    public string SupportLink { get; init; } = "";

    /// <summary>The support's mail address, for builds without a support page.</summary>
    public string SupportMail { get; init; } = "";

    /// <summary>Who gets the genomes that the genetics editor mails.</summary>
    public string DeveloperMail { get; init; } = "";
    public string StorePage { get; init; } = "";
    public string CommunityLink { get; init; } = "";
    public string SocialLink { get; init; } = "";
    public string MagazineLink { get; init; } = "";
    public string EmojiAttributionLink { get; init; } = "";
    public string PrivacyPolicyLink { get; init; } = "";
    public string TermsOfServiceLink { get; init; } = "";
    public string PlaceholderPortrait { get; init; } = "";

    /// <summary>Scheme and host of the service that checks names.</summary>
    public string ProfanityService { get; init; } = "";
    public string ProfanityKey { get; init; } = "";

    /// <summary>The service behind the social sign-in, and the game's key and client id there.</summary>
    public string SocialService { get; init; } = "";
    public string SocialKey { get; init; } = "";
    public string GoogleWebClientId { get; init; } = "";

    /// <summary>The game's key at the identity service, which takes in no new player without it.</summary>
    public string IdentityKey { get; init; } = "";

    /// <summary>Scheme and host of the file storage; a bucket's name goes before the host.</summary>
    public string StorageService { get; init; } = "";

    /// <summary>The host of the game's server for each environment. The identity pools are by environment, too.</summary>
    public Dictionary<string, string> ApiHosts { get; init; } = [];

    /// <summary>The hosts of the configuration files: "dev" for development and "prod" for production.</summary>
    public Dictionary<string, string> ContentHosts { get; init; } = [];
    public Dictionary<string, string> IdentityPools { get; init; } = [];
}
