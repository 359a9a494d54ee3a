namespace Klavern.PublisherSdk;

/// <summary>Keys of the preference store and names of events and properties, as the publisher's systems know them.</summary>
public static class VtSystemNames
{
    public const string PlayerPrefs_Vtdid = "vantorel.sdk.vtdid";
    public const string PlayerPrefs_IsTestDevice = "vantorel.sdk.is_test_device";
    public const string PlayerPrefs_InstallId = "vantorel.sdk.install_id";
    public const string PlayerPrefs_DeviceId = "vantorel.sdk.device_id";
    public const string PlayerPrefs_AdvertisingId = "vantorel.sdk.advertising_id";
    public const string PlayerPrefs_PreviouslyLaunched = "vantorel.sdk.game_previously_launched";
    public const string PlayerPrefs_LocalSpendAmount = "vantorel.sdk.local_spend_amount";
    public const string PlayerPrefs_LocalCurrencyIsoCode = "vantorel.sdk.local_currency_iso_code";
    public const string PlayerPrefs_CurrentLevel = "vantorel.sdk.current_level";
    public const string PlayerPrefs_EpochDiff = "vantorel.epoch_diff";

    public const string Event_AppLaunch = "app_launch";
    public const string Event_Tutorial_Complete = "tutorial_complete";
    public const string Event_Iap_Buy = "buy_iap";
    public const string Event_Ad = "ad_event";
    public const string Event_CS = "cs_event";
    public const string Event_Custom = "custom_event";
    public const string Event_LevelProgress = "level_progress";

    public const string Prop_Connectivity_FacebookId = "facebook_id";
    public const string Prop_Connectivity_GamecenterId = "gamecenter_id";
    public const string Prop_Connectivity_GooglPlayId = "googleplay_id";
    public const string Prop_Build_GameVersion = "app_version";
    public const string Prop_Build_GameVersionBuild = "app_version_build";
    public const string Prop_Device_Vtdid = "vtdid";
    public const string Prop_Device_Install_Key = "install_key";
    public const string Prop_Device_Test_Device = "test_device";
    public const string Prop_Device_AndroidAId = "andi";
    public const string Prop_Device_Model = "device_model";
    public const string Prop_Device_LocalTime = "local_time";
    public const string Prop_Device_ServerTime = "server_time";
    public const string Prop_Lifecycle_IsFirstLaunch = "is_first_launch";
    public const string Prop_Event_Name = "evtname";
    public const string Prop_Event_Name_Sub = "evtname_sub";
    public const string Prop_Current_Level = "current_level";
    public const string Prop_Iap_Sku = "sku";
    public const string Prop_Iap_TransactionId = "transaction_id";
    public const string Prop_Ad_Type = "ad_type";
    public const string Prop_Ad_Location = "ad_location";

    public const string CSMetadataKey_LocalSpend = "local_spend";
    public const string CSMetadataKey_LocalCurrency = "local_currency";
    public const string CSTag_LocalPayer = "local_payer";
    public const string CSTag_LocalWhale = "local_whale";
}
