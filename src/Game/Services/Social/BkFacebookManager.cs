using System.Text.Json.Nodes;
using Klavern.Engine;

namespace Klavern;

/// <summary>Signs the player in with a Facebook account, and loads what the network knows of him.</summary>
public sealed partial class BkFacebookManager : BkSingleton<BkFacebookManager>
{
    public const string PicturePreference = "FacebookProfilePicUrl", LargePicturePreference = "FacebookProfileLargePicUrl";
    private const string IdPreference = "FacebookId";

    /// <summary>What the network tells about the player; what it keeps to itself is empty.</summary>
    public sealed record GraphData(string Id, string FirstName, string LastName, string Email, string Gender, string Picture, long? MinAge);

    private LocalAccount? _account;
    private bool _isStarted;

    /// <summary>Raised once a run with id and token: none for a device that never signed in, no token when signing in again failed.</summary>
    public static BkEvent<string?, string?> OnFacebookStartup = new();

    /// <summary>Raised after a sign-in, with whether it worked, id and token.</summary>
    public static BkEvent<bool, string?, string?> OnLoginAttemptComplete = new();

    public static string CachedFacebookId => Preferences.GetText(IdPreference);
    public bool IsLoggedIn => _account != null;
    public bool IsInitialized { get; private set; }

    /// <summary>Whether the player himself has agreed to the sign-in in this run.</summary>
    public bool IsUserConnected { get; private set; }

    /// <summary>Whether the last sign-in ended because the player closed the question. He needs no message then.</summary>
    public bool WasCanceled { get; private set; }

    /// <summary>The player's profile; null until one was loaded.</summary>
    public GraphData? Graph { get; private set; }

    public override void Init()
    {
        base.Init();
        (IsUserConnected, IsInitialized) = (false, true);
        if (CachedFacebookId.Length == 0) RaiseFacebookStartup(null, null);
        else AttemptLogin();
    }

    public void AttemptLogin()
    {
        if (_account != null)
        {
            LoadProfile(_account, locksInput: false);
            return;
        }
        bool wasAsked = false;
        LocalAccounts.SignIn(LocalAccounts.Facebook, account =>
        {
            IsUserConnected |= wasAsked;
            LoadProfile(_account = account, locksInput: wasAsked);
        }, (error, _) =>
        {
            WasCanceled = error == SignInError.Canceled;
            RaiseFacebookStartup(CachedFacebookId, null);
            OnLoginAttemptComplete.Raise(false, null, null);
        }, onHideGame: isGameShown =>
        {
            wasAsked = true;
            OnHideEngine(isGameShown);
        });
    }

    /// <summary>Pauses the game while the network's own question covers it.</summary>
    private static void OnHideEngine(bool isGameShown) => BkUtils.SetTimeScale(isGameShown ? 1 : 0);

    public void GetLargeProfilePic(Action<string> onPicture) => LocalAccounts.Query(_account, "/me?fields=picture.type(large)", result =>
    {
        if (PictureOf(result) is not { } url) return;
        try { onPicture(url); }
        catch (Exception) { Logger.Error("Error in callback for FB large profile pic"); }
    });

    public void Logout()
    {
        _account = null;
        LocalAccounts.SignOut(LocalAccounts.Facebook);
        PopupLoader.LoadGenericPop("SUCCESS!", "lblLoggedOutOfFacebook", new PopupButtonData("OKAY"));
    }

    /// <summary>Loads the player's profile. The sign-in counts even when it does not come.</summary>
    private void LoadProfile(LocalAccount account, bool locksInput)
    {
        if (locksInput) UIManager.Instance.SetNetworkInputLock(true, "fbDownloadingData");
        LocalAccounts.Query(account, "/me?fields=id,first_name,last_name,email,gender,picture,age_range", result =>
        {
            if (locksInput) UIManager.Instance.SetNetworkInputLock(false);
            if (result != null) Keep(account, result);
            OnLoginAttemptComplete.Raise(true, account.Id, account.Token);
            RaiseFacebookStartup(account.Id, account.Token);
        });
        GetLargeProfilePic(url =>
        {
            Preferences.SetText(LargePicturePreference, url);
            Preferences.Save();
        });
    }

    private void Keep(LocalAccount account, JsonObject profile)
    {
        long? minAge = (profile["age_range"] as JsonObject)?["min"] is JsonValue min && min.TryGetValue(out long years) ? years : null;
        Graph = new GraphData(account.Id, Text("first_name"), Text("last_name"), Text("email"), Text("gender"), PictureOf(profile) ?? "", minAge);
        if (Graph.Picture.Length > 0)
        {
            Logger.Info("Found FB API picture URL: " + WebAddress.ForLog(Graph.Picture));
            Preferences.SetText(PicturePreference, Graph.Picture);
        }
        Preferences.SetText(IdPreference, account.Id);
        Preferences.Save();

        string Text(string key) => profile[key]?.ToString() ?? "";
    }

    private static string? PictureOf(JsonObject? profile) => ((profile?["picture"] as JsonObject)?["data"] as JsonObject)?["url"]?.ToString();

    private void RaiseFacebookStartup(string? id, string? token)
    {
        if (_isStarted) return;
        _isStarted = true;
        OnFacebookStartup.Raise(id, token);
    }
}
