using Klavern.Engine;
using Klavern.Inventory;
using Klavern.Offers;
using Klavern.Scheduling;

namespace Klavern;

/// <summary>Looks up the icon of an item, a currency, a tier, a weather, a flag and the like.</summary>
public static class IconManager
{
    private const string Fallback = "DefaultLogo";

    private static readonly Dictionary<string, string> Currencies = new()
    {
        ["cash"] = "ICON_CASH",
        ["horseshoes"] = "ICON_HORSESHOES",
        ["actions"] = "ICON_ACTIONS",
        ["vp"] = "ICON_VSPOINTS",
    };

    public static Sprite? SpriteForTutorialLady() => SpriteForStoreItem("sadface");
    public static Sprite? SpriteForDurableStar() => SpriteForStoreItem("StarRatingIconPlatinum");
    public static Sprite? SpriteForAnnouncer() => SpriteForStoreItem("announcericon");

    /// <summary>An icon of the store; the game's own sign for a name that the store lacks.</summary>
    public static Sprite? SpriteForStoreItem(string name)
    {
        if (GameData.GetStoreIcons()[name] is { } sprite) return sprite;
        Logger.Warning($"Failed to find Store Item Sprite: '{name}', using {Fallback}");
        return GameData.GetStoreIcons()[Fallback];
    }

    public static bool IsValidStoreItemSprite(string name) => GameData.GetStoreIcons().Contains(name);

    public static Sprite? SpriteForRejuvenationItem(RejuvenationItem item)
    {
        string name = item.WaitTimeInMonths == 0 ? "rest_large" : item.RechargeAmount == 70 ? "rest_med" : "rest_small";
        return GameData.GetStoreIcons()[name] ?? Missing("Store Item Sprite: " + name);
    }

    public static Sprite? SpriteFromFood(Food food) => SpriteFromFood(food.FoodType);

    public static Sprite? SpriteFromFood(FoodType type) =>
        GameData.GetStableIcons()[type.ToString().Replace("FOOD_", "FOOD_ICON_", StringComparison.Ordinal)]
        ?? Missing("SpriteFromFood for " + type) ?? SpriteForTutorialLady();

    /// <exception cref="ArgumentException">Awards know no such food.</exception>
    public static Sprite? SpriteFromAwardFood(string food) => SpriteFromFood(FoodTranslator.FromAward(food));

    public static Sprite? SpriteFromTrainingType(TrainingType type) => GameData.GetTrainingIcons()[type.ToString()];
    public static Sprite? SpriteFromHorseTier(HorseTiers tier) => GameData.GetRaceTierIcons()["TIER_ICON_" + tier];

    public static Sprite? SpriteFromVirtualCurrency(VirtualCurrency currency) => Currencies.TryGetValue(currency.Name, out string? icon)
        ? GameData.GetCurrencyIcons()[icon]
        : Missing("SpriteFromVirtualCurrency for " + currency.Name) ?? SpriteForTutorialLady();

    /// <summary>The icon of a price's currency. Versus points count only when they stand alone, and nothing at all is cash.</summary>
    public static Sprite? SpriteFromVirtualCurrencyBundle(VirtualCurrencyBundle price)
    {
        VirtualCurrency[] paid = [.. new VirtualCurrency[] { price.Cash, price.Horseshoes, price.Actions }.Where(currency => currency.Value > 0)];
        if (paid.Length > 1)
        {
            Logger.Error("No sprites yet created for this bundle.");
            return null;
        }
        return SpriteFromVirtualCurrency(paid.Length == 1 ? paid[0] : price.VersusPoints.Value > 0 ? price.VersusPoints : price.Cash);
    }

    public static Sprite? FlagSpriteFromCountryCode(string? code)
    {
        code ??= "us";
        return GameData.GetFlagSprites()[code.ToLowerInvariant()] ?? Report("Couldn't find a flag sprite for " + code);
    }

    /// <summary>The icon of the weather. At sunset it looks like by day.</summary>
    public static Sprite? SpriteFromWeather(WeatherConditions weather, TimeOfDay time)
    {
        string name = $"{(time == TimeOfDay.SUNSET ? TimeOfDay.DAY : time)}_{weather}";
        return GameData.GetWeatherIcons()[name] ?? Report("No weather sprite for " + name.ToLowerInvariant());
    }

    public static Sprite? GetTrophyIconForRaceTier(RaceTiers tier, bool small)
    {
        string? metal = tier switch { RaceTiers.GIII => "Bronze", RaceTiers.GII => "Silver", RaceTiers.GI => "Gold", _ => null };
        return metal == null ? null : GameData.GetTrophyIcons()[$"Trophy{metal}_{(small ? "Small" : "Large")}"];
    }

    public static Sprite? GetCrateImage(GachaOfferTiers tier) =>
        GameData.GetCrateImages()["CrateImage_" + tier] ?? GameData.GetCrateImages()["CrateImage_None"];

    public static Sprite? GetRaceMap(Countries country) => GameData.GetMapIcons()["RACE_MAP_" + country] ?? GameData.GetMapIcons()["RACE_MAP_USA"];

    private static Sprite? Missing(string what) => Report("Failed to find " + what);

    private static Sprite? Report(string problem)
    {
        Logger.Error(problem);
        return null;
    }
}
