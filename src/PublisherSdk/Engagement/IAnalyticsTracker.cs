using Entries = System.Collections.Generic.IReadOnlyList<Klavern.PublisherSdk.EconomyWrapper>;

namespace Klavern.PublisherSdk;

/// <summary>Mirrors the SDK's tracking into a service that sends players messages according to what they did.</summary>
public interface IAnalyticsTracker
{
    void OnDeviceRegistrationComplete(RegistrationResponse? response);
    void EnablePush();
    void SetPlayerProperty(string name, string? value);
    void SetPlayerProperties(TextMap properties);
    void TrackAppStart(string playerId, bool playerIdIsUserId, TextMap commonData);
    void TrackFtueStep(TextMap customData);
    void TrackFtueCompleted(TextMap customData);
    void TrackGameProgression(TextMap customData);
    void TrackConnect(TextMap customData, Entries? rewards);
    void TrackClaimedReward(Entries? rewards, TextMap customData);
    void TrackIapStore(TextMap customData, bool isClose);
    void TrackGameCurrencyChange(Entries? economicChange, TextMap customData);
    void TrackIAP(IapTrackingTypes trackingType, double localAmount, string? currencyCode, string? storeProductId, string? receiptPayload,
        string? transactionId, TextMap customData, Entries? rewards);
    void TrackAdEvent(AdEvents adEvent, AdTypes adType, string locationInGame, string? placementId, string? adNetwork, string? rewardId,
        Entries? rewards, TextMap? customData);
    void TrackCustomEvent(string eventName, TextMap? customData);
    void TrackAttributionChanged(TextMap attributionData);

    // What a tracker may leave unheard, and what the SDK never tells one.
    void TrackUserPropertyUpdate() { }
    void OnApplicationFocus(bool hasFocus) { }
    void TrackSubscription(IapTrackingTypes kind, double amount, string? currencyCode, string? sku, string? receipt, string? transactionId, TextMap data) { }
    void TrackCSEvent(CSEventNames csEvent, TextMap customData) => throw new NotImplementedException();
    void TrackAppRatingInteraction(string message) => throw new NotImplementedException();
}
