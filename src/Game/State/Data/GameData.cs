/*
 * Hands the same StaticGameData to all callers. The getters read through Data, which builds a
 * default instance when none is set yet. Initialize and Data both assign only while the field is
 * null, so a getter that runs first fixes the defaults, and a later Initialize is ignored without
 * an error. Other data must therefore be set before anything asks for an icon or text.
 */
namespace Klavern;

/// <summary>Access to the shipped jockey data and icon sets.</summary>
[KeptAcrossTests]
public static class GameData
{
    private static StaticGameData? _data;

    private static StaticGameData Data => _data ??= new StaticGameData();

    /// <summary>Sets the data. The first call counts for the whole run.</summary>
    public static void Initialize(StaticGameData data) => _data ??= data;

    public static string? GetJockeyData() => Data.JOCKEY_DATA;
    public static IconSet GetGradeIcons() => Data.GRADE_ICONS;
    public static IconSet GetTrainingIcons() => Data.TRAINING_ICONS_ASSET;
    public static IconSet GetStableIcons() => Data.STABLE_ICONS;
    public static IconSet GetRaceTierIcons() => Data.RACE_TIER_ICONS;
    public static IconSet GetStoreIcons() => Data.STORE_ICONS;
    public static IconSet GetCurrencyIcons() => Data.CURRENCY_ICONS;
    public static IconSet GetCardPackIcons() => Data.CARD_PACK_ICONS;
    public static IconSet GetFlagSprites() => Data.FLAG_ATLAS;
    public static IconSet GetWeatherIcons() => Data.WEATHER_ICONS;
    public static IconSet GetTrophyIcons() => Data.TROPHY_ICONS;
    public static IconSet GetCrateImages() => Data.CRATE_IMAGES;
    public static IconSet GetFeatureButtonIcons() => Data.FEATURE_BUTTON_ICONS;
    public static IconSet GetMapIcons() => Data.RACE_MAP_ICONS;
    /// <summary>
    /// The first call can read files and so can throw; the icon getters only hand over a set.
    /// </summary>
    public static FakeTvRace GetFakeTvRace() => Data.FAKE_TV_RACE_DATA;
}
