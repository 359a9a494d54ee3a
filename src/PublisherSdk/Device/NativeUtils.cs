using System.Globalization;

namespace Klavern.PublisherSdk;

/// <summary>What only the machine itself can tell or show.</summary>
public static class NativeUtils
{
    /// <summary>Set by the launcher.</summary>
    public static string AppVersion { get; set; } = "";

    /// <inheritdoc cref="AppVersion"/>
    public static string AppBuildNumber { get; set; } = "";

    /// <inheritdoc cref="AppVersion"/>
    public static string AppPackage { get; set; } = "";

    /// <summary>Shows an alert; the game provides it, since only the game can draw.</summary>
    public static Action<DialogConfig> ShowNativeAlert { get; set; } = static _ => { };

    public static string GetAppVersion(bool escape) => escape ? Uri.EscapeDataString(AppVersion) : AppVersion;
    public static string GetAppBuildNumber(bool escape) => escape ? Uri.EscapeDataString(AppBuildNumber) : AppBuildNumber;

    /// <summary>Empty: computers have no advertising id, and the install key stands in for it.</summary>
    public static string GetGoogleAdvertisingIdSynchronous() => "";

    /// <summary>Random once, then always the same. The system's own id of the machine is nobody's business.</summary>
    public static string GetAndroidID() => VtLocalData.GetLocalGuidWithKey(VtSystemNames.PlayerPrefs_DeviceId);

    public static NativeInfo GetCompleteDeviceInfo() => new()
    {
        OsVersionNumber = Environment.OSVersion.Version.ToString(),
        LocaleCountry = RegionInfo.CurrentRegion.TwoLetterISORegionName,
        LocaleLanguage = CultureInfo.InstalledUICulture.TwoLetterISOLanguageName,
    };
}

public sealed record NativeInfo
{
    public string OsVersionNumber { get; init; } = "";
    public string DeviceBrand { get; init; } = "";
    public string DeviceFamily { get; init; } = "desktop";
    public string LocaleCountry { get; init; } = "";
    public string LocaleLanguage { get; init; } = "";
}

/// <summary>An alert with one button, or two. Its handlers belong to it alone.</summary>
public sealed record DialogConfig(string Title, string Message,
    string PositiveLabel, Action? OnPositive = null, string? NegativeLabel = null, Action? OnNegative = null);
