/*
 * Picks one way to sign in, Facebook before Google before no account, and leads each through
 * SignIn to AWSManager. A missing token ends in onFailure, whereas a failed fetch opens a popup
 * whose button repeats the same attempt.
 */
using Klavern.Engine;

namespace Klavern;

/// <summary>Turns what the player signed in with, or nothing at all, into an identity of the game's server.</summary>
/// <param name="onFailure">Gets the key of a text: a remembered account could not be used.</param>
public sealed class CognitoAuthenticator(Action onSuccess, Action<LocalizationKey> onFailure)
{
    private readonly EngineLogger _log = new("CognitoAuthenticator");

    public void AuthenticateUser(FederatedCredentials credentials)
    {
        // The id alone picks the branch, and the token is checked later. With a Facebook id but no
        // token the sign-in fails, even if the Google account is complete.
        if (!string.IsNullOrEmpty(credentials.FacebookId)) AuthenticateWithFacebook(credentials.FacebookToken);
        else if (!string.IsNullOrEmpty(credentials.GoogleId)) AuthenticateWithGoogle(credentials.GoogleToken);
        else AuthenticateWithCognito();
    }

    private void AuthenticateWithFacebook(string? token)
    {
        // A null token has to stop here, because AWSManager returns on one without calling either
        // callback.
        if (token == null) Fail("Facebook login failed!", "startupfailedrestart");
        else SignIn((success, failure) => AWSManager.Instance.SetFacebookCredentials(token, success, failure));
    }

    private void AuthenticateWithGoogle(string? token)
    {
        if (token == null) Fail("Google login failed!", "googleConnectError");
        else SignIn((success, failure) => AWSManager.Instance.SetGoogleCredentials(token, success, failure));
    }

    private void AuthenticateWithCognito()
    {
        _log.Info("In AuthenticateWithCognito");
        SignIn(AWSManager.Instance.RefreshCredentials);
    }

    private void SignIn(Action<Action, Action<string>> fetch)
    {
        InitializeBroadcaster.Broadcast("loadingCredentials");
        fetch(onSuccess, message =>
        {
            _log.Error("Failed to authenticate with cognito: " + message);
            // The button captures fetch, so a retry uses the same provider and token; onFailure is
            // not called on this path.
            PopupLoader.LoadServerFailurePopup("TRYAGAINMESSAGE", [new PopupButtonData("TRYAGAIN", () => SignIn(fetch))], message);
        });
    }

    private void Fail(LocalizationKey status, LocalizationKey failure)
    {
        InitializeBroadcaster.Broadcast(status);
        onFailure(failure);
    }
}
