namespace Klavern.PublisherSdk;

/// <summary>Keys of the preference store and names of properties, as the publisher's systems know them.</summary>
public static class VtSystemNames
{
    public const string PlayerPrefs_Vtdid = "vantorel.sdk.vtdid";
    public const string PlayerPrefs_IsTestDevice = "vantorel.sdk.is_test_device";
    public const string PlayerPrefs_InstallId = "vantorel.sdk.install_id";
    public const string PlayerPrefs_DeviceId = "vantorel.sdk.device_id";
    public const string PlayerPrefs_PreviouslyLaunched = "vantorel.sdk.game_previously_launched";
    public const string PlayerPrefs_LocalSpendAmount = "vantorel.sdk.local_spend_amount";
    public const string PlayerPrefs_LocalCurrencyIsoCode = "vantorel.sdk.local_currency_iso_code";
    public const string PlayerPrefs_CurrentLevel = "vantorel.sdk.current_level";
    public const string PlayerPrefs_EpochDiff = "vantorel.epoch_diff";

    public const string Prop_Device_Vtdid = "vtdid";
    public const string Prop_Device_Test_Device = "test_device";
}
