namespace Klavern.PublisherSdk;

// The members' names travel to the publisher and its partners.

public enum MilestoneTypes { Ftue, FtueCompleted, Game }

public enum EconomicTransactionTypes { Reward }

public enum IapStoreActions { Open, Close }

public enum ConnectedNetworks { Facebook, GooglePlay, GameCenter, Twitter, Instagram, Other }

public enum CSEventNames { session_begin, session_end, conversation_started, conversation_reply, completed_survey }

public enum IapTrackingTypes { Success = 0, SuccessAutoDetermineTestMode = 1, PurchaseFailed = 2, TestPurchase = 4 }

public enum AdTypes { RewardedVideo, Interstitial, Offerwall }

/// <summary>Those with capitals are steps for the analytics collector, the others for the attribution tracker.</summary>
public enum AdEvents
{
    WillLoad, DidLoad, FailedLoad, WillShow, DidShow, FailedShow, WasClicked, WasRewarded, WasClosed,
    ad_view, ad_clicked, ad_completed, ad_skipped, rewarded_video_init_failure, interstitial_init_failure,
}
