namespace Klavern;

/// <summary>A device that never signed in chooses how.</summary>
public sealed class LoginScreen : UIScreenBase
{
    protected override void ScreenStart() { }

    public void OnSkipButtonSelected() => Bootstrap.Instance.AuthenticateWithCognito();
}
