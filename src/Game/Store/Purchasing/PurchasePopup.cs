using Klavern.Engine;

namespace Klavern;

/// <summary>Base of a purchase's wait and confirmation popups: the offer's picture in a frame that pops in.</summary>
public abstract class PurchasePopup : UIPopupBase
{
    protected const string OfferKey = "store_offer";

    public Image StoreItemImage = null!;
    public Node PopupFrame = null!;

    protected static T Load<T>(string layout, ScreenParams parameters) where T : PurchasePopup
    {
        UIManager.Instance.Doobers?.PutAway();
        var popup = Layouts.Instantiate<T>("Prefabs/UIPopups/" + layout, UIManager.Instance.LayerIAPConfirmation);
        // The key would reach what lies below.
        UIManager.Instance.ForbidBackKeyIn(popup);
        popup.PassScreenParams(parameters);
        TransitionUtils.TransitionPopup(popup, PopupTransitionTypes.APPEAR);
        return popup;
    }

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
