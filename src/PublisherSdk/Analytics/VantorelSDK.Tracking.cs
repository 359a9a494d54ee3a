/*
 * Passes what the player does to up to three recorders: the event service, the attribution tracker
 * and the engagement tracker. An operation usually builds its map through With; the event service
 * gets that map with the rewards summed by name, the trackers get the values as text. Both
 * trackers may be missing, and their calls then do nothing. The tutorial's times lie in the
 * preferences and so outlast a restart, while the store's opening time lives only in memory.
 */
using System.Globalization;
using Klavern.Engine;
using Entries = System.Collections.Generic.IReadOnlyList<Klavern.PublisherSdk.EconomyWrapper>;

namespace Klavern.PublisherSdk;

/// <summary>
/// How the game reports what the player does. An operation that adds to the custom data writes into the caller's own map;
/// "isCrmEvent" also tells the engagement tracker, where a build has one.
/// </summary>
public sealed partial class VantorelSDK
{
    /// <summary>
    /// Times are kept as text, written by ToText and read back by StoredTime.
    /// </summary>
    private const string FtueStartPreference = "vt.tutorial.ftuestarttime", FtueLastStepPreference = "vt.tutorial.ftuelastprogresstime";
    private const string StoreScreen = "iapstore";

    /// <summary>
    /// Set on each opening and read on closing, so TrackIapStore has to be called in that order.
    /// </summary>
    private double _storeOpenTime;

    public void TrackScreenChange(string? nextScreen, string? prevScreen) => EventService.TrackScreenChange(nextScreen, prevScreen);

    public void TrackMilestone(string type, Entries? rewards = null, CustomData? customData = null) =>
        EventService.TrackMilestone(type, customData, EconomyWrapper.ToNewTransactionDict(rewards));

    public void TrackMilestone(string type, int level, int version, Entries? rewards = null, CustomData? customData = null) =>
        EventService.TrackMilestone(type, level, version, customData, EconomyWrapper.ToNewTransactionDict(rewards));

    /// <summary>A step of the tutorial, with the seconds since its first and its last step.</summary>
    public void TrackFtueStep(string step, int stepNumber, int ftueVersion, CustomData? customData = null, bool isCrmEvent = false)
    {
        var data = With(customData, ("step", step));
        double now = VtUtils.GetCurrentEpocTime();
        // With steps at 1000, 1030 and 1090, the first carries neither time, the second 30 and 30,
        // the third 90 since the start and 60 since the last.
        if (StoredTime(FtueStartPreference) is { } start) data["time_since_start"] = now - start;
        else Preferences.SetText(FtueStartPreference, VtUtils.ToText(now)!);
        // Read before the next line overwrites it, or the difference would come out as 0.
        if (StoredTime(FtueLastStepPreference) is { } last) data["time_since_last"] = now - last;
        Preferences.SetText(FtueLastStepPreference, VtUtils.ToText(now)!);

        EventService.TrackMilestone(nameof(MilestoneTypes.Ftue), stepNumber, ftueVersion, data, null);
        // The event service took the number and version as arguments, but the engagement tracker
        // gets only the map, so they are added for it. The result can be ignored because data is
        // not null and is changed in place.
        With(data, ("step_number", stepNumber), ("ftue_version", ftueVersion));
        Crm(isCrmEvent)?.TrackFtueStep(VtUtils.ToStringVals(data));
    }

    public void TrackFtueCompleted(CustomData? customData = null, bool isCrmEvent = false)
    {
        // The attribution tracker hears of it whatever isCrmEvent says; the flag only governs the
        // engagement tracker.
        _attributionTracker?.TrackTutorialComplete();
        Crm(isCrmEvent)?.TrackFtueCompleted(VtUtils.ToStringVals(customData));
        EventService.TrackMilestone(nameof(MilestoneTypes.FtueCompleted), customData, null);
    }

    public void TrackGameProgression(string newLevel, CustomData? customData = null, bool isCrmEvent = false)
    {
        // Stored before the reports, so that code reading the current level during them finds the
        // new one.
        VtLocalData.CurrentLevel = newLevel;
        var data = With(customData, (VtSystemNames.Prop_Current_Level, newLevel));
        _attributionTracker?.TrackLevelProgressEvent(newLevel);
        Crm(isCrmEvent)?.TrackGameProgression(VtUtils.ToStringVals(data));
        EventService.TrackMilestone(nameof(MilestoneTypes.Game), data, null);
    }

    public void TrackConnect(ConnectedNetworks network, string? rewardId = null, string? action = null, Entries? rewards = null,
        CustomData? customData = null, bool isCrmEvent = false)
    {
        var data = With(customData, ("network", VtUtils.LowerName(network)));
        // An empty id or action leaves its key out instead of sending an empty value.
        if (!string.IsNullOrEmpty(rewardId)) data["reward_id"] = rewardId;
        if (!string.IsNullOrEmpty(action)) data["action"] = action;
        Crm(isCrmEvent)?.TrackConnect(VtUtils.ToStringVals(data), rewards);
        // This record takes only the network and the summed rewards. The custom data, reward id
        // and action go to the engagement tracker alone.
        EventService.TrackAuth(network, EconomyWrapper.ToNewTransactionDict(rewards));
    }

    public void TrackClaimedReward(string rewardType, string rewardId, Entries? rewards, int consecutiveDays,
        CustomData? customData = null, bool isCrmEvent = false)
    {
        // The days go in as text, so the event service too gets "3" and not the number 3.
        var data = With(customData, ("type", rewardType), ("reward_id", rewardId), ("consecutive_days", VtUtils.ToText(consecutiveDays)));
        Crm(isCrmEvent)?.TrackClaimedReward(rewards, VtUtils.ToStringVals(data));
        // Two rewards of the same name become one entry: 50 and 20 coins are recorded as 70.
        EventService.TrackEconomyTransaction(nameof(EconomicTransactionTypes.Reward), EconomyWrapper.ToNewTransactionDict(rewards), data);
    }

    /// <summary>On closing, the seconds that the store was open; -1 on opening.</summary>
    public float TrackIapStore(IapStoreActions action, string locationInGame, CustomData? customData = null, bool isCrmEvent = false)
    {
        // The custom data reach only the engagement tracker; the event service records the store
        // as a change of screen.
        var texts = VtUtils.ToStringVals(With(customData, ("action", VtUtils.LowerName(action)), ("location", locationInGame)));
        if (action == IapStoreActions.Open)
        {
            // The unscaled clock keeps the measure independent of the game's time scale. Opened at
            // 40 and closed at 52.5 gives 12.5 seconds.
            _storeOpenTime = Clock.UnscaledTime;
            Crm(isCrmEvent)?.TrackIapStore(texts, isClose: false);
            EventService.TrackScreenChange(StoreScreen, locationInGame);
            return -1;
        }
        float timeSpent = (float)(Clock.UnscaledTime - _storeOpenTime);
        // Added to the text map after the conversion, so it does not end up in the caller's own
        // map.
        texts["time_spent"] = VtUtils.ToText(timeSpent);
        Crm(isCrmEvent)?.TrackIapStore(texts, isClose: true);
        // The reverse of the opening: the player goes from the store back to where he was.
        EventService.TrackScreenChange(locationInGame, StoreScreen);
        return timeSpent;
    }

    public void TrackGameCurrencyChange(string action, Entries? economicChange, string? itemName, int itemQuantity,
        string? locationInGame = null, CustomData? customData = null)
    {
        // The product's key is written even when itemName is null, unlike the location, which is
        // left out when empty.
        var data = With(customData, ("action", action), ("product_id", itemName), ("quantity", itemQuantity));
        if (!string.IsNullOrEmpty(locationInGame)) data["location"] = locationInGame;
        // There is no isCrmEvent here: the engagement tracker, if present, hears of each change.
        _swrveTracker?.TrackGameCurrencyChange(economicChange, VtUtils.ToStringVals(data));
        EventService.TrackEconomyTransaction(action, EconomyWrapper.ToNewTransactionDict(economicChange), data);
    }

    public void TrackCSEvent(CSEventNames eventType, CustomData? customData = null)
    {
        _attributionTracker?.TrackCSEvent(eventType, VtUtils.ToStringVals(customData));
        // Only the start of a conversation marks the player; a reply or a survey does not.
        if (eventType == CSEventNames.conversation_started) MarkEngagedPlayer("has_contacted_support");
        EventService.TrackCustomerService(eventType, customData);
    }

    public void TrackCustomEvent(string eventName, CustomData? customData = null, Entries? economyTransaction = null, bool isCrmEvent = false)
    {
        _attributionTracker?.TrackCustomEvent(eventName, VtUtils.ToStringVals(customData));
        Crm(isCrmEvent)?.TrackCustomEvent(eventName, VtUtils.ToStringVals(customData));
        EventService.TrackCustom(eventName, customData, EconomyWrapper.ToNewTransactionDict(economyTransaction));
    }

    /// <summary>
    /// Goes to the attribution tracker alone and leaves no record with the event service.
    /// </summary>
    public void TrackCustomAttributionEvent(string eventToken, string eventName, CustomData? eventData = null) =>
        _attributionTracker?.TrackEventWithToken(eventToken, eventName, VtUtils.ToStringVals(eventData));

    public void TrackPlayerPropertyUpdate() => _swrveTracker?.TrackUserPropertyUpdate();

    /// <summary>Each member of the payload is reported as its JSON text, quotation marks and all.</summary>
    public void TrackPushNotifInteraction(string jsonPayload)
    {
        // Text that does not parse as a JSON object gives null and ends in the warning. From
        // {"id":"a","n":3} come the values "a", still in its quotes, and 3.
        if (VtJson.ReadObject(jsonPayload) is { } payload)
            EventService.TrackCustom("crm.push.open", payload.ToDictionary(member => member.Key, member => (object?)member.Value.GetRawText()), null);
        else VtLogger.LogWarning(
            "VantorelSDK.Analytics.TrackPushNotifInteraction - Failed to deserialize pending push pushnotification for tracking: " + jsonPayload);
    }

    public void TrackAppRatingInteraction(string message, bool hasCompletedRating)
    {
        // Only a completed rating leaves a trace; a dismissed request records nothing.
        if (hasCompletedRating) MarkEngagedPlayer("has_rated_app");
    }

    /// <summary>
    /// Null when the event is not meant for the engagement tracker or there is none. The callers
    /// use "?.", which then also skips converting the map to text.
    /// </summary>
    private IAnalyticsTracker? Crm(bool isCrmEvent) => isCrmEvent ? _swrveTracker : null;

    /// <summary>
    /// Sets the property to the text "true" and nothing here takes it back, so repeating a deed
    /// changes nothing.
    /// </summary>
    private void MarkEngagedPlayer(string deed) => _swrveTracker?.SetPlayerProperty(deed, "true");

    /// <summary>
    /// Writes into the map it was given and returns that same map, or a new one for null. A key
    /// that is already there is overwritten, and a map reused for another call still holds the keys
    /// of the last.
    /// </summary>
    private static CustomData With(CustomData? customData, params (string Key, object? Value)[] additions)
    {
        customData ??= new Dictionary<string, object?>();
        foreach (var (key, value) in additions) customData[key] = value;
        return customData;
    }

    /// <summary>
    /// Missing or unreadable text gives null, which TrackFtueStep takes as no earlier step. The
    /// invariant culture reads "1000.5" alike whatever the device's language.
    /// </summary>
    private static double? StoredTime(string preference) =>
        double.TryParse(Preferences.GetText(preference), CultureInfo.InvariantCulture, out double time) ? time : null;
}
