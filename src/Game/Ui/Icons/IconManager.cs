using Klavern.Engine;
using Klavern.Inventory;
using Klavern.Offers;
using Klavern.Scheduling;

namespace Klavern;

public static class IconManager
{
    public static Sprite? SpriteForTutorialLady() => Assets.Load<Sprite>("sadface");
    public static Sprite? SpriteForStoreItem(string name) => GameData.GetStoreIcons()[name];
    public static Sprite? SpriteForDurableStar() => SpriteForStoreItem("StarRatingIconPlatinum");
    public static Sprite? SpriteFromHorseTier(HorseTiers tier) => GameData.GetRaceTierIcons()["TIER_ICON_" + tier];
    public static Sprite? SpriteFromAwardFood(string food) => GameData.GetStableIcons()[food.Replace("FOOD_", "FOOD_ICON_", StringComparison.Ordinal)];

    public static Sprite? SpriteForRejuvenationItem(RejuvenationItem item) =>
        SpriteForStoreItem(item.WaitTimeInMonths == 0 ? "rest_large" : item.RechargeAmount == 70 ? "rest_med" : "rest_small");

    public static Sprite? SpriteFromVirtualCurrencyBundle(VirtualCurrencyBundle price) =>
        GameData.GetCurrencyIcons()[price.Horseshoes.Value > 0 ? "ICON_HORSESHOES" : price.Actions.Value > 0 ? "ICON_ACTIONS" : "ICON_CASH"];

    public static Sprite? GetCrateImage(GachaOfferTiers tier) =>
        GameData.GetCrateImages()["CrateImage_" + (tier == GachaOfferTiers.Special ? GachaOfferTiers.None : tier)];

    public static Sprite? GetTrophyIconForRaceTier(RaceTiers tier, bool small)
    {
        string? metal = tier switch { RaceTiers.GIII => "Bronze", RaceTiers.GII => "Silver", RaceTiers.GI => "Gold", _ => null };
        return metal == null ? null : GameData.GetTrophyIcons()[$"Trophy{metal}_{(small ? "Small" : "Large")}"];
    }
}
