/*
 * Holds a snapshot of the device's and installation's values, which SetDeviceInfo takes from
 * VtLocalData, NativeUtils and the environment. Until it has run, the texts are empty, so it must
 * come before requests that send InstallKey, such as the attribution session and the push
 * registration.
 */
namespace Klavern.PublisherSdk;

/// <summary>This device and this installation, filled once at the start.</summary>
public static class VtDeviceInfo
{
    /// <summary>Made at the first start, and kept as long as the preferences are.</summary>
    public static string InstallKey { get; private set; } = "";
    public static string BundleId { get; private set; } = "";
    public static string GameVersion { get; private set; } = "";
    public static string GameBuildNumber { get; private set; } = "";
    public static string Gaid { get; private set; } = "";
    public static string AndroidId { get; private set; } = "";
    public static string DeviceName { get; private set; } = "";
    public static string DeviceModel { get; private set; } = "";
    public static NativeInfo NativeInfo { get; private set; } = new();

    public static void SetDeviceInfo()
    {
        InstallKey = VtLocalData.GetLocalGuidWithKey(VtSystemNames.PlayerPrefs_InstallId);
        // Must precede the lines that copy from NativeInfo. AppVersion, AppBuildNumber and
        // AppPackage have to be set by now, since later changes to them don't show here.
        NativeInfo = NativeUtils.GetCompleteDeviceInfo();
        (BundleId, GameVersion, GameBuildNumber) = (NativeInfo.PackageName, NativeInfo.VersionName, NativeInfo.VersionCode);
        Gaid = NativeUtils.GetGoogleAdvertisingIdSynchronous();
        AndroidId = NativeInfo.AndroidId;
        DeviceName = Environment.MachineName;
        DeviceModel = NativeInfo.DeviceModel;
    }
}
