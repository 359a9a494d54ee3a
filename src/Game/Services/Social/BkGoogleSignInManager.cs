using Klavern.Engine;

namespace Klavern;

/// <summary>Signs the player in with a Google account.</summary>
public sealed class BkGoogleSignInManager : BkSingleton<BkGoogleSignInManager>
{
    /// <summary>The player closed the question: nothing to tell him.</summary>
    public const string Canceled = "Canceled";

    private const string IdPreference = "GoogleId", EmailPreference = "GoogleEmail";

    /// <summary>Id and token, once a run: none without a remembered account, no token when signing in with it failed.</summary>
    public static BkEvent<string?, string?> OnStartup = new();

    public static string GoogleID => Preferences.GetText(IdPreference);
    public static string GoogleEmail => Preferences.GetText(EmailPreference);

    public void Initialize()
    {
        if (GoogleID.Length == 0) OnStartup.Raise(null, null);
        else SignIn(OnStartup.Raise, _ => OnStartup.Raise(GoogleID, null));
    }

    /// <param name="onSuccess">Gets id and token.</param>
    /// <param name="onError">Gets <see cref="Canceled"/> or another text.</param>
    public void SignIn(Action<string, string> onSuccess, Action<string> onError)
    {
        if (LocalAccounts.Remembered(LocalAccounts.Google) is { } known) Take(known);
        else LocalAccounts.SignIn(LocalAccounts.Google, Take);

        void Take(LocalAccount? account)
        {
            if (account == null)
            {
                onError(Canceled);
                return;
            }
            Preferences.SetText(IdPreference, account.Id);
            Preferences.SetText(EmailPreference, account.Email);
            onSuccess(account.Id, account.Token);
        }
    }

    /// <summary>The game may use the account no longer; the next start asks for it anew.</summary>
    public static void Disconnect() => LocalAccounts.SignOut(LocalAccounts.Google);

    public void SignOut()
    {
        LocalAccounts.SignOut(LocalAccounts.Google);
        Preferences.Delete(IdPreference);
    }
}
