using Klavern.Engine;

namespace Klavern;

/// <summary>Links the game to a social account. The player becomes the one of that account, so the game starts anew.</summary>
public sealed partial class PopupOptions
{
    public Node FacebookButton = null!;
    public Node GoogleSigninButton = null!;
    /// <summary>The room of both buttons, with their heading.</summary>
    public Node AccountLinks = null!;

    private bool _isLinking;

    private void ShowAccountButtons()
    {
        bool hasAccount = Bootstrap.Instance.FederatedCredentials is { FacebookId.Length: > 0 } or { GoogleId.Length: > 0 };
        foreach (var part in (Node[])[FacebookButton, GoogleSigninButton, AccountLinks]) part.SetActive(!hasAccount);
    }

    public void OnFacebookButtonSelected() => Confirm(LinkFacebook);
    public void OnGoogleButtonSelected() => Confirm(LinkGoogle);

    private static void Confirm(Action link) => PopupLoader.LoadImagePop(
        "CONFIRMATION", "socialConnectWarning", IconManager.SpriteForTutorialLady(), new PopupButtonData("OKAY", link, closesPopup: false));

    private void LinkFacebook()
    {
        BeginLink();
        BkFacebookManager.OnLoginAttemptComplete += OnFacebookLoginAttempt;
        BkFacebookManager.Instance.AttemptLogin();
    }

    private void OnFacebookLoginAttempt(bool success, string? id, string? token)
    {
        BkFacebookManager.OnLoginAttemptComplete -= OnFacebookLoginAttempt;
        _isLinking = false;
        if (success) Authenticate(() => Bootstrap.Instance.AuthenticateWithFacebook(id!, token));
        else
        {
            PopupLoader.CloseCurrentPopup(immediate: false);
            if (BkFacebookManager.Instance.WasCanceled) UIManager.Instance.EnableInputLockScreenAndOverlay(false);
            else Refuse("facebookConnectError", OnFacebookButtonSelected);
        }
    }

    private void LinkGoogle()
    {
        BeginLink();
        PopupLoader.CloseCurrentPopup(immediate: false);
        BkGoogleSignInManager.Instance.SignIn(
            (id, token) =>
            {
                _isLinking = false;
                Authenticate(() => Bootstrap.Instance.AuthenticateWithGoogle(id, token));
            },
            message =>
            {
                _isLinking = false;
                PopupLoader.CloseAllPopups();
                if (message == BkGoogleSignInManager.Canceled) UIManager.Instance.EnableInputLockScreenAndOverlay(false);
                else Refuse("googleConnectError", OnGoogleButtonSelected);
            });
    }

    private void BeginLink()
    {
        _isLinking = true;
        Preferences.SetText(OldUserId, AWSManager.Instance.GetCognitoId() ?? "");
        UIManager.Instance.EnableInputLockScreenAndOverlay(true);
    }

    private static void Authenticate(Action signIn)
    {
        PopupLoader.CloseAllPopups();
        Bootstrap.OnAuthComplete += ShowRebootPopup;
        signIn();
    }

    private static void Refuse(LocalizationKey message, Action again)
    {
        UIManager.Instance.EnableInputLockScreenAndOverlay(false);
        PopupLoader.LoadGenericPop("ERROR", message, new PopupButtonData("TRYAGAIN", again));
    }

    private static void ShowRebootPopup()
    {
        Bootstrap.OnAuthComplete -= ShowRebootPopup;
        UIManager.Instance.EnableInputLockScreenAndOverlay(false);
        PopupLoader.LoadImagePop("CONFIRMATION", "socialConnectComplete", IconManager.SpriteForTutorialLady(),
            new PopupButtonData("OKAY", GameLoop.Quit), hideCloseButton: true);
    }

    /// <summary>Stops listening for a sign-in, and unlocks the screen that waited for it.</summary>
    private void StopWaitingForAccounts()
    {
        BkFacebookManager.OnLoginAttemptComplete -= OnFacebookLoginAttempt;
        if (_isLinking) UIManager.Instance.EnableInputLockScreenAndOverlay(false);
    }
}
