namespace Klavern.PublisherSdk;

/// <summary>Hears of the few events by which the publisher measures what its advertising is worth.</summary>
public interface IAttributionTracker
{
    void Initialize();
    void TrackAppLaunch();
    void TrackTutorialComplete();
    void TrackIAP(IapTrackingTypes trackingType, double localRevAmount, string? currencyIsoCode, string? storeProductId, string? transactionId);
    void TrackCSEvent(CSEventNames csEvent, TextMap eventData);
    void TrackAdEvent(AdEvents adEvent, AdTypes adType, string? adLocation);
    void TrackLevelProgressEvent(string levelName);
    void TrackCustomEvent(string eventName, TextMap eventData);
    void TrackEventWithToken(string eventToken, string eventName, TextMap eventData);
}
