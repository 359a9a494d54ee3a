/*
 * Wraps the support service behind a lazy install and collects the tags and player data sent with
 * a help request. ShowHelp and ShowAppRatingDialog install on demand, whereas GetNotificationCount
 * and the two player setters never do. Tags are static, so they can be added before a manager
 * exists and are shared by all managers until Reset.
 */
using Klavern.Engine;

namespace Klavern.PublisherSdk;

/// <summary>Installs the support service when it is first needed, and tells it who the player is.</summary>
public sealed class CustomerSupportManager
{
    private static readonly List<string> PlayerTags = [];

    /// <summary>
    /// Called only during installation; constructing the manager does not create the service.
    /// </summary>
    private readonly Func<ISupportService> _getService;
    private ISupportService? _help;

    public CustomerSupportManager(Func<ISupportService> getService)
    {
        _getService = getService;
        AddPlayerTags("android");
    }

    public bool Installed => _help != null;

    public static void AddPlayerTags(params IEnumerable<string> tags) => PlayerTags.AddRange(tags);

    /// <summary>Removes the first of each of these tags.</summary>
    public static void RemovePlayerTags(params IEnumerable<string> tags)
    {
        foreach (string tag in tags) PlayerTags.Remove(tag);
    }

    public void InstallHelpshift()
    {
        if (Installed)
        {
            VtLogger.Log("Helpshift already installed");
            return;
        }
        var sdk = VantorelSDK.Instance;
        _help = _getService();
        _help.Install(sdk);
        // Ids set before installation were dropped by the ?. in SetPlayerID, so the current one is
        // passed on now. That works only once _help is assigned.
        if (sdk.PlayerID.Length > 0) SetPlayerID(sdk.PlayerID);
        // Name and email go together: without a full name or an email entry neither is sent, while
        // an entry that is null is sent as "".
        if (sdk.PlayerFullName.Length > 0 && VantorelSDK.PlayerProperties!.Known.TryGetValue(PlayerProperties.KnownProperties.Email, out string? email))
            SetPlayerNameAndEmail(sdk.PlayerFullName, email ?? "");
    }

    public bool ShowHelp()
    {
        if (!Installed) InstallHelpshift();
        var metaData = VtUtils.ToGeneric(VantorelSDK.PlayerProperties?.Known);
        // Later writes win: a custom property replaces a known one of the same name, and "hs-tags"
        // replaces both.
        foreach (var (name, value) in VtUtils.Copy(VantorelSDK.PlayerProperties?.Custom)) metaData[name] = value;
        // ConvertAll builds a new list, so the stored tags keep their case and removal must still
        // use the original spelling.
        metaData["hs-tags"] = PlayerTags.ConvertAll(tag => tag.ToLowerInvariant());
        _help!.UpdateMetaData(metaData);
        _help.ShowFAQs();
        return Installed;
    }

    public void ShowAppRatingDialog(string reviewUrl)
    {
        if (!Installed) InstallHelpshift();
        _help!.ShowAlertToRateApp(reviewUrl);
    }

    public void GetNotificationCount()
    {
        if (_help != null) _help.RequestNotificationCount();
        else EngineLog.Information("Can't get notification count, please call InstallHelpshift or ShowHelp first");
    }

    public void SetPlayerID(string id) => _help?.SetUserIdentifier(id);
    public void SetPlayerNameAndEmail(string name, string email) => _help?.SetNameAndEmail(name, email);

    internal static void Reset() => PlayerTags.Clear();
}
