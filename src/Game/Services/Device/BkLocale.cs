using System.Globalization;

namespace Klavern;

/// <summary>The locale of the player's device.</summary>
public sealed record BkLocale
{
    public string LanguageId { get; init; } = CultureInfo.InstalledUICulture.Name;
    public string Language { get; init; } = CultureInfo.InstalledUICulture.EnglishName;

    /// <summary>The country's code of two letters; "US" where the device names none, which .NET calls the region "IV".</summary>
    public string Region { get; init; } = RegionInfo.CurrentRegion.TwoLetterISORegionName is { Length: 2 } region and not "IV" ? region : "US";
    public string CurrencyCode { get; init; } = RegionInfo.CurrentRegion.ISOCurrencySymbol;
    public string CurrencySymbol { get; init; } = RegionInfo.CurrentRegion.CurrencySymbol;
}
