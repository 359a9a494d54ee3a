namespace Klavern;

/// <summary>The flags that a stable can fly.</summary>
public static class CountryFlags
{
    /// <summary>Two capital letters each; the pictures have the same names in small ones.</summary>
    public static IReadOnlyList<string> Codes { get; } =
    [
        "AE", "AR", "AT", "AU", "BE", "BR", "CA", "CH", "CL", "CN", "CO", "CZ", "DE", "DK", "ES", "FI", "FR", "GB", "GR", "HU",
        "ID", "IE", "IN", "IT", "JP", "KR", "MX", "MY", "NL", "NO", "NZ", "PE", "PL", "PT", "QA", "RO", "RU", "SA", "SE", "SG",
        "TH", "TR", "UA", "US", "ZA",
    ];
}
