using Klavern.Engine;
using Klavern.PublisherSdk;

namespace Klavern;

/// <summary>The version check: asks players of old builds to update: some may, some must before they can play on.</summary>
public sealed class RemoteTuningVariables : BkSingleton<RemoteTuningVariables>
{
    private readonly HashSet<string> _recommendUpgradeBuilds = [], _forcedUpgradeBuilds = [];

    /// <summary>Raised after the check; false when this build must be updated.</summary>
    public static BkEvent<bool> OnActivateVersion = new();

    public override void Init()
    {
        base.Init();
        RemoteSettings.Updated += HandleRemoteUpdate;
        RemoteSettings.Fetch();
    }

    private void HandleRemoteUpdate()
    {
        _recommendUpgradeBuilds.UnionWith(RemoteSettings.Get("androidRecUpdateVersions").Split(','));
        _forcedUpgradeBuilds.UnionWith(RemoteSettings.Get("androidForceUpdateVersions").Split(','));

        string build = NativeUtils.GetAppBuildNumber(escape: true);
        bool isForced = _forcedUpgradeBuilds.Contains(build);
        if (isForced || _recommendUpgradeBuilds.Contains(build))
            PopupLoader.LoadImagePop("appUpdateTitle", "appUpdateBody", IconManager.SpriteForTutorialLady(),
                new PopupButtonData("appUpdateButton", BkUtils.GoToAppStore, closesPopup: !isForced), hideCloseButton: isForced);
        OnActivateVersion.Raise(!isForced);
    }
}
