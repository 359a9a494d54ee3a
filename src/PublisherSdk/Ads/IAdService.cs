namespace Klavern.PublisherSdk;

/// <summary>The ad network, which has films and cards to show. It pays a film's reward itself, by a notice to the game's server.</summary>
public interface IAdService
{
    string UserId { get; set; }

    /// <summary>Parameters that travel with every reward notice.</summary>
    IReadOnlyDictionary<string, string> RewardedVideoServerParams { get; set; }

    /// <summary>Starts the service: from now on it also watches the network, and reports what is available.</summary>
    void Init(string appKey, IAdListener listener);
    bool IsReady(AdTypes type);

    /// <summary>Null for a placement that it does not know.</summary>
    AdsPlacement? GetPlacementInfo(string placementName);

    /// <summary>The player has seen all that he may for now.</summary>
    bool IsPlacementCapped(string placementName);

    void LoadInterstitial();
    void Show(AdTypes type, string? placementName);
    void GetOfferwallCredits();
    void ValidateIntegration();
    void SetPaused(bool isPaused);
}

public enum AdNotice { Loaded, Opened, ShowSucceeded, Started, Clicked, Ended, Rewarded, Closed }

/// <summary>The ad service's callbacks, called on the main thread.</summary>
public interface IAdListener
{
    /// <param name="placement">With the notices of a rewarded film.</param>
    void OnAdNotice(AdTypes type, AdNotice notice, AdsPlacement? placement = null);
    void OnAdLoadFailed(AdTypes type, AdsError error);
    void OnAdShowFailed(AdTypes type, AdsError error);
    void OnAdAvailability(AdTypes type, bool isAvailable);
    void OnOfferwallCredited(CustomData credits);
}
