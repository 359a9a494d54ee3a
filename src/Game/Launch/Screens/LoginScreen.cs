/*
 * Offers three ways to sign in, each of which hands over to Bootstrap and then opens the splash
 * screen. Facebook answers through a static event, subscribed to when an attempt begins and
 * dropped when it ends; Google answers through callbacks, whose success waits in fields for
 * OnFrame. Both lock input until the answer comes, and a failure other than a cancellation offers
 * the same attempt again.
 */
using Klavern.Engine;

namespace Klavern;

/// <summary>The login screen. A device that never signed in chooses how: with an account of a social network, or without one.</summary>
public sealed class LoginScreen : UIScreenBase
{
    public Text BuildNumber = null!;

    /// <summary>A sign-in with Google has succeeded; the next frame acts on it, since the account's own question may still be closing.</summary>
    private bool _shouldPerformGoogleAuthentication;
    private string _googleId = "", _tokenId = "";

    public static void Open() =>
        UIManager.Instance.LoadScreen(Screens.Screen_Login, new ScreenParams { [ScreenParamHelper.SCREEN_TRANSITION] = TransitionTypes.APPEAR });

    protected override void ScreenStart() => BuildNumber.Value = CurrentBundleVersion.Text;

    /// <summary>
    /// Covers a screen that goes away in mid-attempt: the static event would otherwise still hold
    /// and call it.
    /// </summary>
    protected override void OnDestroyed() => BkFacebookManager.OnLoginAttemptComplete -= OnFacebookLoginAttempt;

    protected override void OnFrame()
    {
        base.OnFrame();
        if (!_shouldPerformGoogleAuthentication) return;
        // Cleared first, so that one success authenticates once and not again in each later frame.
        _shouldPerformGoogleAuthentication = false;
        Bootstrap.Instance.AuthenticateWithGoogle(_googleId, _tokenId);
        SplashScreen.Open();
    }

    public void OnFacebookButtonSelected()
    {
        BkFacebookManager.OnLoginAttemptComplete += OnFacebookLoginAttempt;
        UIManager.Instance.EnableInputLockScreenAndOverlay(true);
        BkFacebookManager.Instance.AttemptLogin();
    }

    public void OnFacebookLoginAttempt(bool success, string? fbid, string? token)
    {
        UIManager.Instance.EnableInputLockScreenAndOverlay(false);
        // A retry subscribes anew, so without this the second answer would run the handler twice.
        BkFacebookManager.OnLoginAttemptComplete -= OnFacebookLoginAttempt;
        if (!success)
        {
            // After a cancellation the player just stays here, with input already unlocked and no
            // popup.
            if (!BkFacebookManager.Instance.WasCanceled) OfferToTryAgain("facebookConnectError", OnFacebookButtonSelected);
            return;
        }
        Bootstrap.Instance.AuthenticateWithFacebook(fbid!, token);
        SplashScreen.Open();
    }

    public void OnGoogleButtonSelected()
    {
        UIManager.Instance.EnableInputLockScreenAndOverlay(true);
        BkGoogleSignInManager.Instance.SignIn(
            (id, token) =>
            {
                UIManager.Instance.EnableInputLockScreenAndOverlay(false);
                (_googleId, _tokenId, _shouldPerformGoogleAuthentication) = (id, token, true);
            },
            message =>
            {
                UIManager.Instance.EnableInputLockScreenAndOverlay(false);
                if (message != BkGoogleSignInManager.Canceled) OfferToTryAgain("googleConnectError", OnGoogleButtonSelected);
            });
    }

    public void OnSkipButtonSelected()
    {
        Bootstrap.Instance.AuthenticateWithCognito();
        SplashScreen.Open();
    }

    /// <summary>
    /// The popup's button runs the whole attempt again, input lock included.
    /// </summary>
    private static void OfferToTryAgain(LocalizationKey message, Action again) =>
        PopupLoader.LoadGenericPop("ERROR", message, new PopupButtonData("TRYAGAIN", again));
}
