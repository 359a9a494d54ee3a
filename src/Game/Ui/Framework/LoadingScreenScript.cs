namespace Klavern;

/// <summary>Covers the game while a scene loads, with a tip to read.</summary>
public sealed class LoadingScreenScript : UIScreenBase
{
    protected override void ScreenStart() { }
    public void ShowLoadingScreen() { }
    public void HideLoadingScreen() { }
}
