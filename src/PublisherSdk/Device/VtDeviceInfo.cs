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
        NativeInfo = NativeUtils.GetCompleteDeviceInfo();
        BundleId = NativeUtils.AppPackage;
        GameVersion = NativeUtils.GetAppVersion(escape: false);
        GameBuildNumber = NativeUtils.GetAppBuildNumber(escape: false);
        Gaid = NativeUtils.GetGoogleAdvertisingIdSynchronous();
        AndroidId = NativeUtils.GetAndroidID();
        DeviceName = Environment.MachineName;
        DeviceModel = $"{Environment.OSVersion.Platform} {System.Runtime.InteropServices.RuntimeInformation.OSArchitecture}";
    }
}
