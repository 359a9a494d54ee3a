/*
 * Translates each kind of game occurrence into an event name with a list of keyed attributes and
 * passes them to TrackEvent or TrackEventWithCustom, which build and queue the record. Attributes
 * that are null or empty text are dropped there, so callers may pass null for what they do not
 * know. The ad and purchase methods first check their enum value and throw NotSupportedException
 * for one that is not defined, before anything is recorded.
 */
using Delta = System.Collections.Generic.Dictionary<string, long>;

namespace Klavern.PublisherSdk;

/// <summary>The events that the collector knows, with their attributes.</summary>
public sealed partial class VtEventService
{
    /// <summary>
    /// The delta map is stored under this key as JSON text, so a change of 50 coins down becomes
    /// the string {"coins":-50}. An empty map is not null and is kept as {}.
    /// </summary>
    private const string EconomyDelta = "economy_delta", Store = "google";

    public void TrackCustom(string eventName, CustomData? customData, Delta? economyTransaction) =>
        TrackEventWithCustom(eventName, customData, (EconomyDelta, economyTransaction));

    public void TrackScreenChange(string? nextScreen, string? prevScreen) =>
        TrackEvent("screen.change", ("screen_next", nextScreen), ("screen_prev", prevScreen));

    public void TrackMilestone(string type, CustomData? customData, Delta? economyTransaction) =>
        TrackEventWithCustom("milestone.progression", customData, ("milestone_type", type), (EconomyDelta, economyTransaction));

    /// <summary>
    /// A level or version of 0 is recorded, because only null and empty text are dropped.
    /// </summary>
    public void TrackMilestone(string type, int level, int version, CustomData? customData, Delta? economyTransaction) =>
        TrackEventWithCustom("milestone.progression", customData,
            ("milestone_type", type), ("milestone_level", level), ("milestone_version", version), (EconomyDelta, economyTransaction));

    public void TrackAuth(ConnectedNetworks provider, Delta? economyTransaction) =>
        TrackEvent("auth.login", ("auth_provider", VtUtils.LowerName(provider)), (EconomyDelta, economyTransaction));

    public void TrackEconomyTransaction(string action, Delta? economyTransaction, CustomData? customData) =>
        TrackEventWithCustom("economy.transaction", customData, ("economy_action", action), (EconomyDelta, economyTransaction));

    /// <summary>
    /// The action keeps the spelling of the enum member, capitals included, so renaming a member
    /// changes the recorded data.
    /// </summary>
    public void TrackCustomerService(CSEventNames eventType, CustomData? customData) =>
        TrackEventWithCustom("customerservice.action", customData, ("customerservice_action", eventType.ToString()));

    public void TrackAttribution(Attribution attribution) => TrackEvent("attribution.changed",
        ("attribution_adid", attribution.Adid), ("attribution_network", attribution.Network), ("attribution_ad_group", attribution.AdGroup),
        ("attribution_campaign", attribution.Campaign), ("attribution_creative", attribution.Creative), ("attribution_click_label", attribution.ClickLabel),
        ("attribution_tracker_name", attribution.TrackerName), ("attribution_tracker_token", attribution.TrackerToken));

    /// <summary>The steps that are meant for the attribution tracker record nothing.</summary>
    public void TrackAd(AdEvents action, AdTypes adType, AdsError? adsError = null, string? locationInGame = null, string? placementId = null,
        Delta? economyTransaction = null, CustomData? customData = null)
    {
        // This test has to come before the comparison below: an undefined number above WasClosed
        // would otherwise be dropped silently instead of throwing.
        if (!Enum.IsDefined(action)) throw new NotSupportedException("AdEvent type not supported: " + action);
        // Depends on the numeric order of AdEvents: a member with a value above WasClosed is not
        // recorded, so the place where a new member is inserted decides whether it reaches the
        // collector.
        if (action > AdEvents.WasClosed) return;
        // Without an adsError both error attributes are null and so are missing from the record.
        TrackEventWithCustom("ad." + VtUtils.LowerName(action), customData,
            ("ad_type", VtUtils.LowerName(adType)), ("ad_location", locationInGame), ("ad_placement", placementId),
            ("ad_error_code", VtUtils.ToText(adsError?.ErrorCode)), ("ad_error_description", adsError?.Description), (EconomyDelta, economyTransaction));
    }

    /// <summary>
    /// A failed purchase loses its economy delta, since the null is dropped later, but keeps price,
    /// receipt and transaction id where given. A price of 0 is still recorded.
    /// </summary>
    public void TrackIAP(IapTrackingTypes trackingType, double localRevAmount, string? currencyIsoCode, string? sku, string? receiptData,
        string? transactionId, Delta? economyTransaction, CustomData? customData) =>
        TrackEventWithCustom(PurchaseEvent(trackingType, "iap.purchase"), customData,
            (EconomyDelta, trackingType == IapTrackingTypes.PurchaseFailed ? null : economyTransaction),
            ("iap_transaction_id", transactionId), ("iap_sku", sku), ("iap_quantity", 1), ("iap_price", localRevAmount),
            ("iap_currency_code", currencyIsoCode), ("iap_store", Store), ("iap_receipt", receiptData));

    /// <summary>
    /// A failed subscription is named iap.purchasefail just like a failed purchase, so the event
    /// name alone does not tell the two apart.
    /// </summary>
    public void TrackSubscription(IapTrackingTypes trackingType, double localRevAmount, string? currencyIsoCode, string? sku, string? receiptData,
        string? transactionId, CustomData? customData) =>
        TrackEventWithCustom(PurchaseEvent(trackingType, "iap.subscribe"), customData,
            ("iap_transaction_id", transactionId), ("iap_sku", sku), ("iap_price", localRevAmount),
            ("iap_currency_code", currencyIsoCode), ("iap_store", Store), ("iap_receipt", receiptData));

    /// <summary>
    /// PurchaseFailed gives the same name whatever the success name is. The other defined values
    /// give the success name, so SuccessAutoDetermineTestMode is recorded as iap.purchase or
    /// iap.subscribe, also on a test device.
    /// </summary>
    private static string PurchaseEvent(IapTrackingTypes trackingType, string success) =>
        !Enum.IsDefined(trackingType) ? throw new NotSupportedException("IAP Purchase Tracking type not supported: " + trackingType)
        : trackingType == IapTrackingTypes.PurchaseFailed ? "iap.purchasefail" : success;
}
