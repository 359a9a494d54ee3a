using Klavern.Engine;

namespace Klavern;

/// <summary>Signs the player in with a Google account.</summary>
public sealed class BkGoogleSignInManager : BkSingleton<BkGoogleSignInManager>
{
    /// <summary>The error of a sign-in whose question the player closed. He needs no message then.</summary>
    public const string Canceled = "Canceled";

    private const string IdPreference = "GoogleId", EmailPreference = "GoogleEmail";

    private static readonly EngineLogger Log = new("BkGoogleSignin");

    private static string _googleID = "", _googleEmail = "";
    private string _webClientId = "";
    private int _finishedTries;

    /// <summary>Raised once a run with id and token: none without a remembered account, no token when signing in with it failed.</summary>
    public static BkEvent<string?, string?> OnStartup = new();

    /// <summary>The account's id. Once read, it outlasts a sign-out until the game ends.</summary>
    public static string GoogleID => _googleID.Length > 0 ? _googleID : _googleID = Preferences.GetText(IdPreference);
    public static string GoogleEmail => _googleEmail.Length > 0 ? _googleEmail : _googleEmail = Preferences.GetText(EmailPreference);

    public void Initialize(string webClientId)
    {
        _webClientId = webClientId;
        if (GoogleID.Length == 0) OnStartup.Raise(null, null);
        else SignIn(OnStartup.Raise, _ => OnStartup.Raise(GoogleID, null));
    }

    /// <param name="onSuccess">Gets id and token.</param>
    /// <param name="onError">Gets <see cref="Canceled"/> or "Error".</param>
    public void SignIn(Action<string, string>? onSuccess, Action<string>? onError)
    {
        Log.Debug("Calling SignIn");
        LocalAccounts.SignIn(LocalAccounts.Google, account =>
        {
            _finishedTries++;
            Log.Debug($"Welcome: {account.Name}!");
            (_googleID, _googleEmail) = (account.Id, account.Email);
            Preferences.SetText(IdPreference, account.Id);
            Preferences.SetText(EmailPreference, account.Email);
            Preferences.Save();
            onSuccess?.Invoke(account.Id, account.Token);
        }, (error, message) =>
        {
            // The service's first answer of a run can be an error of its own that does not come again.
            if (++_finishedTries == 1 && error == SignInError.InternalError)
            {
                Log.Info($"Got Error: {error} {message} - we are trying again");
                SignIn(onSuccess, onError);
                return;
            }
            if (error == SignInError.Canceled) Log.Debug(Canceled);
            else Log.Error($"Got Error: {error} {message}");
            onError?.Invoke(error == SignInError.Canceled ? Canceled : "Error");
        }, _webClientId);
    }

    /// <summary>Takes the account's permission back; the next start asks for it anew.</summary>
    public static void Disconnect() => LocalAccounts.SignOut(LocalAccounts.Google);

    public void SignOut()
    {
        LocalAccounts.SignOut(LocalAccounts.Google);
        Preferences.Delete(IdPreference);
    }
}
