namespace Klavern;

/// <summary>Tries out an empty popup. No way of the game leads here.</summary>
public sealed class Screen_02 : UIScreenBase
{
    protected override void ScreenStart() { }

    public void OnOpenPopupClicked() => PopupLoader.LoadPopup(Popups.PopupGeneric);
}
