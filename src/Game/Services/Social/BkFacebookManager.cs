using Klavern.Engine;

namespace Klavern;

/// <summary>Signs the player in with a Facebook account.</summary>
public sealed class BkFacebookManager : BkSingleton<BkFacebookManager>
{
    private const string IdPreference = "FacebookId";

    /// <summary>What the network tells about the player.</summary>
    public sealed record GraphData(string Id, string FirstName, string Email, long? MinAge = null);

    private LocalAccount? _account;
    private bool _isStarted;

    /// <summary>Id and token, once a run: none for a device that never signed in, no token when signing in again failed.</summary>
    public static BkEvent<string?, string?> OnFacebookStartup = new();

    /// <summary>Whether it worked, id and token.</summary>
    public static BkEvent<bool, string?, string?> OnLoginAttemptComplete = new();

    public static string CachedFacebookId => Preferences.GetText(IdPreference);
    public bool IsLoggedIn => _account != null;

    /// <summary>Null until the player has signed in.</summary>
    public GraphData? Graph { get; private set; }

    public override void Init()
    {
        base.Init();
        if (CachedFacebookId.Length == 0) RaiseFacebookStartup(null, null);
        else AttemptLogin();
    }

    public void AttemptLogin()
    {
        if ((_account ?? LocalAccounts.Remembered(LocalAccounts.Facebook)) is { } known) Take(known);
        else LocalAccounts.SignIn(LocalAccounts.Facebook, Take);
    }

    /// <summary>Posts a picture. A player who is not signed in is asked to; the picture is not posted afterwards.</summary>
    public void Share(string message, Texture picture)
    {
        if (IsLoggedIn) BkNativeUtils.ShareMedia(message, picture);
        else AttemptLogin();
    }

    public void Logout()
    {
        _account = null;
        LocalAccounts.SignOut(LocalAccounts.Facebook);
        PopupLoader.LoadGenericPop("SUCCESS!", "lblLoggedOutOfFacebook", new PopupButtonData("OKAY"));
    }

    private void Take(LocalAccount? account)
    {
        _account = account;
        if (account == null)
        {
            RaiseFacebookStartup(CachedFacebookId, null);
            OnLoginAttemptComplete.Raise(false, null, null);
            return;
        }
        Graph = new GraphData(account.Id, account.Name, account.Email);
        Preferences.SetText(IdPreference, account.Id);
        OnLoginAttemptComplete.Raise(true, account.Id, account.Token);
        RaiseFacebookStartup(account.Id, account.Token);
    }

    private void RaiseFacebookStartup(string? id, string? token)
    {
        if (_isStarted) return;
        _isStarted = true;
        OnFacebookStartup.Raise(id, token);
    }
}
