using Klavern.Engine;

namespace Klavern;

/// <summary>Overlays lie above the screen and stay when it changes: first of all the HUD.</summary>
public sealed partial class UIManager
{
    private Node? _hud;

    /// <summary>The reward icons that fly above the popups.</summary>
    public DooberManager? Doobers { get; private set; }

    /// <summary>Opens an overlay, which is not part of the screen history.</summary>
    public void LoadOverlay(Screens screen, ScreenParams? parameters = null)
    {
        if (parameters != null && parameters.Has(ScreenParamHelper.DELETE_OTHERS)) BkUtils.DeleteChildren(LayerOverlay);
        var node = Layouts.Instantiate("Prefabs/UIScreens/" + screen, LayerOverlay);
        GameWindow.KeepPicture();
        if (node.GetComponent<UIScreenBase>() is not { } view) return;
        view.Screen = screen;
        view.PassScreenParams(parameters);
    }

    /// <summary>A new HUD goes on from the balances that the one before showed; only the first counts them up from nothing.</summary>
    public void LoadHUD()
    {
        var shown = GetHudScript()?.ShownBalance;
        LoadOverlay(Screens.HUD, new ScreenParams { [ScreenParamHelper.DELETE_OTHERS] = true });
        if (shown != null) GetHudScript()?.GoOnFrom(shown);
    }

    public void RegisterHud(Node hud) => _hud = hud;

    public void RegisterDooberManager(Node manager) => Doobers = manager.GetComponent<DooberManager>();

    public HUD? GetHudScript() => _hud is { IsAlive: true } ? _hud.GetComponentInChildren<HUD>(includeInactive: true) : null;

    public void SetHudVisibility(bool visible)
    {
        if (_hud is not { IsAlive: true }) return;
        _hud.SetActive(visible);
        GetHudScript()?.OnVisibilityChange();
    }

    public void LockHudButtons(bool locked) => GetHudScript()?.LockHudButtons(locked);
}
