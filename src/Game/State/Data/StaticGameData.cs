/*
 * Gathers the shipped data as init-only properties, so an object initializer can replace single
 * entries while the rest keep their defaults. The icon sets created here hold only a folder name
 * and load a picture when it is looked up.
 */
namespace Klavern;

/// <summary>The data that ships with the game and never changes.</summary>
public sealed record StaticGameData
{
    public string? JOCKEY_DATA { get; init; } = JockeyRoster.Table;
    public IconSet GRADE_ICONS { get; init; } = GradeBadges.Set;
    public IconSet TRAINING_ICONS_ASSET { get; init; } = new("TrainingIcons");
    public IconSet STABLE_ICONS { get; init; } = new("StableIcons");
    public IconSet RACE_TIER_ICONS { get; init; } = new("RaceTierIcons");
    public IconSet STORE_ICONS { get; init; } = new("StoreIcons");
    public IconSet CURRENCY_ICONS { get; init; } = new("CurrencyIcons");
    public IconSet CARD_PACK_ICONS { get; init; } = new("CardPackIcons");

    /// <summary>The flags by country code in small letters.</summary>
    public IconSet FLAG_ATLAS { get; init; } = new("Flags");
    public IconSet WEATHER_ICONS { get; init; } = new("WeatherIcons");
    public IconSet TROPHY_ICONS { get; init; } = new("TrophyIcons");
    public IconSet CRATE_IMAGES { get; init; } = new("CrateImages");
    public IconSet FEATURE_BUTTON_ICONS { get; init; } = new("FeatureButtonIcons");
    public IconSet RACE_MAP_ICONS { get; init; } = new("RaceMapIcons");
    /// <summary>
    /// Read from disk at the first access and then kept. A failed read stores nothing, so the next
    /// access tries again; a value given at creation avoids the read.
    /// </summary>
    public FakeTvRace FAKE_TV_RACE_DATA { get => field ??= FakeTvRace.Read(); init; }
}
