/*
 * Sends sample profile values and tracking events to the SDK, one button for each.
 * OnSetPlayerIdBtn comes first in use, since the other sections' buttons stay disabled until it
 * calls the NavHandler. Most of the rest are single calls with fixed values, sharing Rewards and
 * TrackPurchase. The tutorial step is the exception: it keeps a counter in the preferences.
 */
using Klavern.Engine;
using static Klavern.PublisherSdk.EconomyWrapper;
using Known = Klavern.PublisherSdk.PlayerProperties.KnownProperties;

namespace Klavern.PublisherSdk;

/// <summary>The buttons for the player's profile and for tracking.</summary>
public sealed partial class SampleRunner
{
    /// <summary>
    /// A new array is built at each read, so a change to one does not reach the next caller.
    /// </summary>
    private static EconomyWrapper[] Rewards => [CreateHardCurrency("gems", 5), CreateSoftCurrency("coins", 200), CreateItem("apple", 1)];

    public void OnSetPlayerIdBtn()
    {
        LogToUI("Setting User ID as: " + Sdk.Vtdid);
        // The SDK's own device id doubles as the player id, and Swrve is given it too.
        Sdk.SetPlayerID(Sdk.Vtdid, setAsSwrveUserId: true);
        // The NavHandler must sit on the same node as this component. Its sections become usable
        // only now.
        Node.GetComponent<NavHandler>()!.SetNavReadyState();
    }

    public void OnSetFirstNameBtn() => VantorelSDK.SetPlayerKnownProperty(Known.FirstName, "Ada");
    public void OnSetLastNameBtn() => VantorelSDK.SetPlayerKnownProperty(Known.LastName, "Furlong");
    public void OnSetEmailBtn() => VantorelSDK.SetPlayerKnownProperty(Known.Email, "ada@example.com");
    public void OnProfileSetInGameNameBtn() => VantorelSDK.SetPlayerKnownProperty(Known.InGameName, "FastAda");
    public void OnProfileSetDobBtn() => VantorelSDK.SetPlayerKnownProperty(Known.Dob, "1995-01-01");
    /// <summary>
    /// Age is passed as a number and gender as an enum value, whereas the date of birth is a
    /// string.
    /// </summary>
    public void OnProfileAgeBtn() => VantorelSDK.SetPlayerKnownProperty(Known.Age, 21);
    public void OnProfileSetCountryBtn() => VantorelSDK.SetPlayerKnownProperty(Known.Country, "US");
    public void OnProfileSetCityBtn() => VantorelSDK.SetPlayerKnownProperty(Known.City, "Saltmarsh");
    public void OnProfileSetGenderBtn() => VantorelSDK.SetPlayerKnownProperty(Known.Gender, PlayerGenders.Male);
    public void OnProfileSetGameCentreIdBtn() => VantorelSDK.SetPlayerKnownProperty(Known.GamecenterId, "centre-1");
    public void OnProfileSetGooglePlayIdBtn() => VantorelSDK.SetPlayerKnownProperty(Known.GoogleplayId, "play-1");
    public void OnProfileSetFacebookIdBtn() => VantorelSDK.SetPlayerKnownProperty(Known.FacebookId, "social-1");
    /// <summary>
    /// The key must match the one in the remove button below, or that button would leave this
    /// property in place.
    /// </summary>
    public void OnProfileCustomAllianceNameBtn() => VantorelSDK.SetPlayerCustomProperty("alliance_name", "The Outsiders");
    public void OnProfileRemoveCustomAllianceNameBtn() => VantorelSDK.RemovePlayerCustomProperty("alliance_name");

    public void OnTrackingFtueStepBtn()
    {
        // The stored value is the last step tracked and defaults to 1, so the first press sends
        // step 2 and the next step 3.
        int step = Preferences.GetInt("ftu_step", 1) + 1;
        LogToUI($"[Tracking] tracking FTUE step {step}");
        Sdk.TrackFtueStep("first step", step, 1, isCrmEvent: true);
        // Saving comes after tracking: if the call above throws, the same step is sent again at
        // the next press.
        Preferences.SetInt("ftu_step", step);
    }

    public void OnTrackingFtueCompletedBtn() => Sdk.TrackFtueCompleted(isCrmEvent: true);

    public void OnTrackingConnectBtn() => Sdk.TrackConnect(
        ConnectedNetworks.Facebook, "connect_reward_01", "reward_Action", Rewards, new Dictionary<string, object?> { ["friends"] = 3 }, isCrmEvent: true);

    public void OnTrackingClaimRewardBtn() => Sdk.TrackClaimedReward("daily_chest", "reward_11233", Rewards, 3, isCrmEvent: true);
    public void OnTrackingIapStoreOpenBtn() => Sdk.TrackIapStore(IapStoreActions.Open, "main_store", isCrmEvent: true);
    public void OnTrackingIapStoreCloseBtn() => Sdk.TrackIapStore(IapStoreActions.Close, "main_store", isCrmEvent: true);
    public void OnTrackingGameProgressBtn() => Sdk.TrackGameProgression("new_stage_description", isCrmEvent: true);

    public void OnTrackingCustomEventBtn() =>
        Sdk.TrackCustomEvent("my_custom_event",
            new Dictionary<string, object?> { ["num_stars_gathered"] = "500", ["user_opened_chest"] = "yes" }, isCrmEvent: true);

    public void OnTrackSuccessIapBtn() => TrackPurchase(IapTrackingTypes.Success, 1.99);
    public void OnTrackFailedIapBtn() => TrackPurchase(IapTrackingTypes.PurchaseFailed, 0.99);
    /// <summary>
    /// The sample transaction id begins with "GPA.", so RealOrTest leaves this type as it is and
    /// does not turn it into TestPurchase.
    /// </summary>
    public void OnTrackingAutoTestModeIapBtn() => TrackPurchase(IapTrackingTypes.SuccessAutoDetermineTestMode, 9.99);

    /// <summary>
    /// Negative amounts are spent and positive ones gained: 2 gems and 50 coins go out, a card and
    /// a shield come in.
    /// </summary>
    public void OnTrackVirtualPurchase() => Sdk.TrackGameCurrencyChange(
        "buy_shield", [CreateHardCurrency("gems", -2), CreateSoftCurrency("coins", -50), CreateItem("card", 1), CreateItem("shield", 1)],
        "card_shield_combo", 1, "main_store");

    /// <summary>
    /// The same signs apply to a trade: 4 apples are given for 1 gem and 80 coins.
    /// </summary>
    public void OnTrackingInGameCurrencyChange() => Sdk.TrackGameCurrencyChange(
        "player_traded_goods", [CreateHardCurrency("gems", 1), CreateSoftCurrency("coins", 80), CreateItem("apple", -4)], "trade", 0, "main_menu");

    /// <summary>
    /// This uploads a receipt without tracking a purchase. If the upload fails, the receipt goes to
    /// the cache.
    /// </summary>
    public void OnTestReceiptUploadBtn() => Sdk.UploadReceipt("sample-transaction", "sample receipt");

    /// <summary>Reports a purchase whose transaction looks real, so that it reaches the trackers as revenue.</summary>
    private static void TrackPurchase(IapTrackingTypes type, double price) =>
        Sdk.TrackIAP(type, price, "USD", "sample_product", "sample receipt", "GPA.sample", "main_iap_screen", Rewards);
}
