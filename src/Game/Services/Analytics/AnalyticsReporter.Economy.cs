/*
 * Turns purchases, pack openings, gifts and quests into analytics events, with an EconomyDelta
 * where something is gained or spent. Each method wraps its work in a lambda for Report, and sends
 * it as a currency change, a milestone or a named event. Player state comes from
 * AnalyticsCollector, whose season ticket flag is also consumed here. Some things are told twice,
 * on arrival and on claim, so the place of the delta matters to whoever adds up the money.
 */
using Klavern.Offers;
using static Klavern.AnalyticsCollector;

namespace Klavern;

/// <summary>The reports of purchases, gifts and quests.</summary>
public static partial class AnalyticsReporter
{
    public static void StoreOpened(bool isPremium) => Report(() => StandardEvents.Send("store_opened", new { type = isPremium ? "premium" : "soft" }));

    /// <summary>
    /// One pack is spent for the points gained: a pack of 10 gives -1 "action_pack" and +10 action
    /// points.
    /// </summary>
    public static void ReportUseActionPack(int points) => Report(() =>
        Sdk.TrackGameCurrencyChange("action_refill", new EconomyDelta { { "action_pack", -1L }, { EconomyDelta.ACTIONS, points } }, "", 0, ""));

    /// <summary>Reports a purchase. A card pack is reported when it is opened instead.</summary>
    public static void ReportEconomyTransaction(NamedOffer? offer) => Report(() =>
    {
        // ReportGachaOpening includes the pack's price, so reporting it here as well would count
        // the expense twice.
        if (offer == null || offer.FilterAwards<GachaAward>().Any()) return;
        // The group's own name is empty because only its content is passed on, as the attribute
        // map.
        var attributes = new Data("") { CurrentScreen.NameCast("economy_custom_previous_screen"), { "bundle_id", offer.ID }, PlayerStatistics() };
        var delta = new EconomyDelta { { offer.VcPrice, true }, { offer.ID, 1L }, offer.FilterAwards<VirtualCurrencyBundleAward>() };
        Sdk.TrackGameCurrencyChange("purchase", delta, "", 0, "", attributes.GetValue());
    });

    /// <param name="purchaseCount">Of this pack, before this one: a first one can be cheaper.</param>
    public static void ReportGachaOpening(string offerID, uint purchaseCount, IReadOnlyList<RollResult> results) => Report(() =>
    {
        var pack = OfferManager.GetGachaOffer(offerID);
        // The modifier gets the count before this purchase, so that the price is the one that
        // applied to this opening.
        var delta = new EconomyDelta { { pack?.ApplyModifier(purchaseCount).VcPrice, true } };
        var rolls = new Data("roll_rewards");
        foreach (var (index, roll) in results.Index())
        {
            var award = roll.GachaEnvelope?.Award;
            string item = ItemNameTranslator.Translate(award);
            rolls.Add(new Data($"roll_{index + 1}") { { "bucketID", roll.BucketSelected }, { "amount", award?.Count }, { "itemName", item } });
            delta.Add(item, 1L);
        }
        // The action number counts this opening: a purchaseCount of 0 is sent as 1. An empty delta
        // is sent as null.
        Send("gacha.roll", Attributes(new Datum("action", purchaseCount + 1), new Datum("offer_id", offerID), new Datum("group_id", pack?.GroupID),
            new Datum("roll_count", results.Count), rolls), delta.Count > 0 ? delta : null);
    });

    public static void ReportDailyBonusEarned(List<Gift> gifts) => Report(() =>
    {
        // Sends one milestone per gift, with the progression shifted to start at 1 where it starts
        // at 0. The awards are reported again when the gift is claimed, so a sum of money must
        // skip "daily_reward", as AnalyticsPilotAid does.
        foreach (var gift in gifts.Where(gift => gift.GlobalGiftID != "seasonbonus"))
            Sdk.TrackMilestone("daily_reward", DailyBonusHelper.GetGiftProgression(gift.GlobalGiftID) + 1, 0, new EconomyDelta { gift.Awards },
                Attributes(new Datum("items_inboxed", true)).GetValue());
    });

    public static void ReportGiftClaimed(IReadOnlyList<Gift> gifts) => Report(() =>
    {
        var delta = new EconomyDelta { gifts.SelectMany(gift => gift.Awards) };
        if (HasNewSeasonTicket) delta.Add("G1 Ticket", 1L);
        // Cleared as soon as it has been read, so that the ticket is added to one claim and not to
        // the following ones.
        HasNewSeasonTicket = false;
        Send("inbox.claim", Attributes(new Datum("items_claimed", gifts.Select(gift => gift.Title ?? "").ToList())), delta);
    });

    public static void ReportQuestCompleted(string questID, string? questType) => Report(() =>
    {
        var list = QuestsManager.GetQuestList(questID);
        // A missing list is logged but does not stop the report, which then carries "no ID found".
        if (list == null) Logger.Error($"No questlist found for quest with ID {questID}.");
        // The delta is null because completing a quest pays nothing yet; ReportQuestClaimed
        // reports the awards.
        Sdk.TrackMilestone(questType ?? "", 0, 1, null,
            Attributes(new Datum("quest_id", questID), new Datum("items_inboxed", false), new Datum("quest_list", list?.ID ?? "no ID found")).GetValue());
    });

    public static void ReportQuestClaimed(IReadOnlyList<string> questIDs) => Report(() =>
    {
        // An ID without a quest adds no awards, but still appears in "quest_list" below.
        var delta = new EconomyDelta { questIDs.SelectMany(id => QuestsManager.GetQuest(id)?.Awards ?? []) };
        // The claimed items are the names of the delta's entries, so both describe the same
        // awards.
        Send("quest.claim", Attributes(new Datum("quest_list", questIDs), new Datum("items_claimed", delta.ConvertAll(entry => entry.CurrencyName))), delta);
    });
}
