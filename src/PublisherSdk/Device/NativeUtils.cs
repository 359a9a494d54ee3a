using System.Globalization;
using System.Runtime.InteropServices;
using Klavern.Engine;

namespace Klavern.PublisherSdk;

/// <summary>What only the machine itself can tell or show.</summary>
public static partial class NativeUtils
{
    /// <summary>Set by the launcher.</summary>
    public static string AppVersion { get; set; } = "";

    /// <inheritdoc cref="AppVersion"/>
    public static string AppBuildNumber { get; set; } = "";

    /// <inheritdoc cref="AppVersion"/>
    public static string AppPackage { get; set; } = "";

    /// <summary>How the game came onto this machine.</summary>
    public static string InstallMode => ContentFolder.IsWorkingCopy ? "DeveloperBuild" : "Adhoc";

    public static string GetAppVersion(bool escape) => escape ? Uri.EscapeDataString(AppVersion) : AppVersion;
    public static string GetAppBuildNumber(bool escape) => escape ? Uri.EscapeDataString(AppBuildNumber) : AppBuildNumber;

    /// <summary>Computers have no advertising id: a random one stands in, which only this game knows.</summary>
    public static string GetGoogleAdvertisingIdSynchronous() => VtLocalData.GetLocalGuidWithKey(VtSystemNames.PlayerPrefs_AdvertisingId);

    /// <summary>Random once, then always the same. The system's own id of the machine is nobody's business.</summary>
    public static string GetAndroidID() => VtLocalData.GetLocalGuidWithKey(VtSystemNames.PlayerPrefs_DeviceId);

    public static void ShowNativeAlert(DialogConfig config) => AlertView.Show(config);

    public static NativeInfo GetCompleteDeviceInfo()
    {
        string? maker = Firmware("sys_vendor");
        return new NativeInfo
        {
            AndroidId = GetAndroidID(),
            PackageName = AppPackage,
            VersionName = AppVersion,
            VersionCode = AppBuildNumber,
            OsVersionRelease = RuntimeInformation.OSDescription,
            OsVersionNumber = Environment.OSVersion.Version.ToString(),
            DeviceModel = Firmware("product_name") ?? $"{Environment.OSVersion.Platform} {RuntimeInformation.OSArchitecture}",
            DeviceBrand = maker ?? RuntimeInformation.OSDescription.Split(' ')[0],
            DeviceManufacturer = maker ?? "",
            LocaleCountry = RegionInfo.CurrentRegion.TwoLetterISORegionName,
            LocaleLanguage = CultureInfo.InstalledUICulture.TwoLetterISOLanguageName,
        };
    }

    /// <summary>What the machine's maker wrote into it; null on systems that don't tell.</summary>
    private static string? Firmware(string name)
    {
        try { return File.ReadAllText("/sys/class/dmi/id/" + name).Trim() is { Length: > 0 } text ? text : null; }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { return null; }
    }
}

public sealed record NativeInfo
{
    public string AndroidId { get; init; } = "";
    public string PackageName { get; init; } = "";
    public string VersionName { get; init; } = "";
    public string VersionCode { get; init; } = "";
    public string OsVersionRelease { get; init; } = "";
    public string OsVersionNumber { get; init; } = "";
    public string DeviceModel { get; init; } = "";
    public string DeviceBrand { get; init; } = "";
    public string DeviceManufacturer { get; init; } = "";
    public string DeviceFamily { get; init; } = "desktop";
    public string LocaleCountry { get; init; } = "";
    public string LocaleLanguage { get; init; } = "";
}
