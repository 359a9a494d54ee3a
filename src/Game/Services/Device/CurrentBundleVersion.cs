using Klavern.PublisherSdk;

namespace Klavern;

/// <summary>The game's version and build number.</summary>
public static class CurrentBundleVersion
{
    public const string Version = "1.00.0000";
    public const string BundleVersion = "1.00";
    public const int BuildNumber = 1;
    public const string Package = "com.brackwell.klavernturf";

    /// <summary>"1.4.2 | 118", for support.</summary>
    public static LocalizedString Text =>
        BkLoc.T("VERSIONLABEL", new BkLocHash("version", $"{NativeUtils.GetAppVersion(escape: true)} | {NativeUtils.GetAppBuildNumber(escape: true)}"));
}
