using Klavern.Engine;

namespace Klavern;

/// <summary>Base of a purchase's wait and confirmation popups: the offer's picture in a frame that pops in.</summary>
public abstract class PurchasePopup : UIPopupBase
{
    public Image StoreItemImage = null!;
    public Node PopupFrame = null!;

    protected void PopIn(Action? onShown = null)
    {
        BkUtils.SetLocalScale(PopupFrame, 0.9f);
        StartRoutine(Steps());

        IEnumerator<Wait?> Steps()
        {
            yield return null;
            yield return null;
            PopupFrame.ScaleTo(1, 0.2).Ease(Ease.OutQuint);
            onShown?.Invoke();
        }
    }
}
