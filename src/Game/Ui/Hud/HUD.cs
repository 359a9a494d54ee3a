namespace Klavern;

/// <summary>The player's balances and the main buttons above the screens.</summary>
public sealed class HUD : UIScreenBase
{
    protected override void ScreenStart() => UIManager.Instance.RegisterHud(Node);

    public void OnVisibilityChange() { }
    public void LockHudButtons(bool locked) { }
}
