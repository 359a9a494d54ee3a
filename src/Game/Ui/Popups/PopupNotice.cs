namespace Klavern;

/// <summary>A message whose words stand in its layout.</summary>
public sealed class PopupNotice : UIPopupBase
{
    protected override void PopupStart() => AudioManager.Instance?.PlayPopSound();
}
