namespace Klavern;

/// <summary>The first thing a player sees.</summary>
public sealed class SplashScreen : UIScreenBase
{
    protected override void ScreenStart() { }
}
