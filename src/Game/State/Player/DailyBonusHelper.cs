using Klavern.Configuration;

namespace Klavern;

/// <summary>
/// What the daily bonus has for the player. A gift that the bonus gave is named by its collection, a colon, and its own id.
/// </summary>
public static class DailyBonusHelper
{
    private static DailyBonusConfiguration Configuration => ConfigurationManager.DailyBonusConfiguration;

    public static string[] SplitID(string globalGiftID) => globalGiftID.Split(':');
    public static bool IsDailyBonusGift(string giftID) => giftID.Contains(':');

    public static List<DailyBonusCollection> GetCollectionsByID(IEnumerable<string> collectionIDs) =>
        [.. collectionIDs.Select(id => Configuration.DailyBonusCollections.Find(collection => collection.ID == id)).OfType<DailyBonusCollection>()];

    public static List<DailyBonusCollection> GetActiveDailyBonusCollections()
    {
        var now = BkDateTime.Now;
        return Configuration.DailyBonusCollections.FindAll(collection => collection.IsActive(now));
    }

    public static Gift? GetGiftFromCollection(string id) =>
        Configuration.DailyBonusAwards?.Find(gift => string.Equals(gift.GlobalGiftID, id, StringComparison.OrdinalIgnoreCase));

    /// <summary>The gifts of a collection, by day. Days whose gift is not described are left out.</summary>
    public static List<Gift> GetGifts(DailyBonusCollection collection) => [.. collection.GiftIDs.Select(GetGiftFromCollection).OfType<Gift>()];

    /// <summary>The gifts that the player has had or can still get before the collection ends, one a day.</summary>
    public static List<Gift> GetGiftsWithinReach(DailyBonusCollection collection)
    {
        var gifts = GetGifts(collection);
        if (!BkDateTime.TryParse(collection.ExpirationDate, out var end)) return gifts;
        int daysLeft = Math.Max(0, (end.AddTicks(-1).Date - BkDateTime.Now.Date).Days);
        return [.. gifts.Take(GetNumberOfCollectedItemsFromCollection(collection) + daysLeft)];
    }

    /// <summary>The day of a gift within its collection, from 0; -1 when there is no such gift.</summary>
    public static int GetGiftProgression(string giftID)
    {
        if (SplitID(giftID) is [var collectionId, var gift] &&
            Configuration.DailyBonusCollections.Find(collection => collection.ID == collectionId && collection.GiftIDs.Contains(gift)) is { } found)
            return found.GiftIDs.IndexOf(gift);
        Logger.Error("Failed to parse gift in GetGiftProgression(), ID=" + giftID);
        return -1;
    }

    public static int GetNumberOfCollectedItemsFromCollection(DailyBonusCollection collection) =>
        Math.Min(GetGifts(collection).Count, Math.Max(0, User.Inbox.CollectionProgresses?.GetValueOrDefault(collection.ID) ?? 0));
}
