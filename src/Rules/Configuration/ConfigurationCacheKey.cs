namespace Klavern.Configuration;

/// <summary>Names one configuration file. The letter case of the type does not count.</summary>
public sealed record ConfigurationCacheKey
{
    public ConfigurationCacheKey(string? type, Uri? uri) => (Type, Uri) = (type?.ToLowerInvariant(), uri);

    public string? Type { get; }

    public Uri? Uri { get; }

    public override string ToString() => $"{Type} : {Uri}";
}
