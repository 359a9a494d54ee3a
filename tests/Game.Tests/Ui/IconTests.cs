/*
 * Checks that the picture lookups, mostly those of IconManager, answer with a sprite for the enum
 * values, country codes, currencies and grades listed here, and fixes what they answer when there
 * is none. The first test gathers the lookups in one array, then takes the sprite names found in
 * the JSON files of the config folder, which SpritesOfOffers reads and SpritesIn searches
 * recursively. The other tests fix which currency stands for a mixed price, and which requests end
 * in null, a fallback or a log line.
 */
using System.Text.Json;
using Klavern.Engine;
using Klavern.Offers;
using Klavern.Scheduling;

namespace Klavern.Tests;

public class IconTests : PlayerTest
{
    [Fact]
    public void EveryThingHasAPicture()
    {
        // The enums are listed at run time, so a new member without a picture fails here with no
        // change to the test. Training types whose last part after an underscore is FIRST or LAST
        // are left out.
        Sprite?[] pictures =
        [
            .. Enum.GetValues<FoodType>().Select(IconManager.SpriteFromFood),
            .. Enum.GetValues<TrainingType>().Where(type => type.ToString().Split('_')[^1] is not ("FIRST" or "LAST"))
                .Select(IconManager.SpriteFromTrainingType),
            .. Enum.GetValues<HorseTiers>().Select(IconManager.SpriteFromHorseTier),
            .. Enum.GetValues<WeatherConditions>()
                .SelectMany(weather => Enum.GetValues<TimeOfDay>().Select(time => IconManager.SpriteFromWeather(weather, time))),
            .. Enum.GetValues<GachaOfferTiers>().Select(IconManager.GetCrateImage),
            .. Enum.GetValues<Countries>().Select(IconManager.GetRaceMap),
            .. CountryFlags.Codes.Select(IconManager.FlagSpriteFromCountryCode),
            .. new VirtualCurrency[] { new Cash(1), new Horseshoes(1), new Actions(1), new VersusPoints(1) }.Select(IconManager.SpriteFromVirtualCurrency),
            .. Theme.Current.NamesIn("grade").SelectMany(letter => new[] { Grade.ToSprite(letter, small: true), Grade.ToSprite(letter, small: false) }),
            GameData.GetCurrencyIcons()["ICON_XP"], IconManager.SpriteForDurableStar(), IconManager.SpriteForAnnouncer(), IconManager.SpriteForTutorialLady(),
        ];
        Assert.DoesNotContain(null, pictures);
        foreach (string offer in SpritesOfOffers()) Assert.True(IconManager.IsValidStoreItemSprite(offer), offer);
    }

    /// <summary>
    /// The columns run cash, horseshoes, actions, versus, but the bundle takes horseshoes first.
    /// Cash wins over versus points (100 and 5 give "cash"), and a bundle of zeros shows cash too.
    /// </summary>
    [Theory]
    [InlineData(100, 0, 0, 5, "cash"), InlineData(0, 0, 0, 5, "versus"), InlineData(0, 0, 0, 0, "cash")]
    [InlineData(0, 3, 0, 0, "horseshoes"), InlineData(0, 0, 2, 0, "actions")]
    public void APriceShowsItsCurrency(uint cash, uint horseshoes, uint actions, uint versus, string icon) =>
        Assert.Equal(icon, IconManager.SpriteFromVirtualCurrencyBundle(new(horseshoes, cash, actions, versus))!.Name);

    [Fact]
    public void WhatHasNoPictureIsReported()
    {
        Assert.Null(IconManager.SpriteFromVirtualCurrencyBundle(new(1, 1, 0, 0)));
        Assert.Null(IconManager.FlagSpriteFromCountryCode(""));
        Assert.Null(IconManager.GetTrophyIconForRaceTier(RaceTiers.PROFESSIONAL, small: true));
        Assert.Equal("logo", IconManager.SpriteForStoreItem("../secrets")!.Name);
        Assert.Equal("us", IconManager.FlagSpriteFromCountryCode(null)!.Name);
        // Assert.Collection wants exactly these three lines in this order, so the missing trophy
        // and the null country code must stay silent.
        Assert.Collection(TakeLog(),
            line => Assert.Contains("No sprites yet created for this bundle.", line),
            line => Assert.Contains("Couldn't find a flag sprite for", line),
            line => Assert.Contains("Failed to find Store Item Sprite: '../secrets', using DefaultLogo", line));
    }

    private static IEnumerable<string> SpritesOfOffers() =>
        Directory.GetFiles(ContentFolder.File("config"), "*.json")
            .SelectMany(file => SpritesIn(JsonDocument.Parse(File.ReadAllText(file)).RootElement)).Distinct();

    /// <summary>
    /// A string under "sprite" is yielded; any other property value is searched further, so sprites
    /// are found at whatever depth they are nested.
    /// </summary>
    private static IEnumerable<string> SpritesIn(JsonElement element) => element.ValueKind switch
    {
        JsonValueKind.Array => element.EnumerateArray().SelectMany(SpritesIn),
        JsonValueKind.Object => element.EnumerateObject().SelectMany(entry =>
            entry is { Name: "sprite", Value.ValueKind: JsonValueKind.String } ? [entry.Value.GetString()!] : SpritesIn(entry.Value)),
        _ => [],
    };
}
