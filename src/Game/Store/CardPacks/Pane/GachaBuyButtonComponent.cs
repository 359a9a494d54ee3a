/*
 * Fills one buy button from an offer and reports taps on it. SetData has to run before a tap is of
 * use, since MyOffer is null until then. The tap raises a static event shared by all buttons, with
 * this button as its source, and leaves the purchase to the listeners.
 */
using Klavern.Engine;
using Klavern.Offers;

namespace Klavern;

/// <summary>The button that buys one card pack, at the price of the player's next purchase.</summary>
public sealed class GachaBuyButtonComponent : Component
{
    public static BkEvent<GachaBuyButtonComponent> OnSelected = new();

    public Text ButtonLabel = null!;
    public Text CostLabel = null!;
    public Node CostIconContainer = null!;
    public Image CostIcon = null!;
    public Node CallToActionContainer = null!;
    public Text CallToActionLabel = null!;

    public DisplayOffer MyOffer { get; private set; } = null!;

    public void SetData(DisplayOffer offer)
    {
        MyOffer = offer;
        if (offer.Count is not { } count) throw new ArgumentException("Gacha Offer counts cannot be null!");
        ButtonLabel.Value = "x" + count.ToDigits();
        CostLabel.Value = UIUtils.VirtualCurrencyAmount(offer.VcPrice);
        CostIcon.Sprite = IconManager.SpriteFromVirtualCurrencyBundle(offer.VcPrice);
        // The test compares displayed texts, so it depends on VirtualCurrencyAmount writing the
        // same localized word for a free pack.
        CostIconContainer.SetActive(CostLabel.Value != BkLoc.T("FREE").Text);
        CallToActionContainer.SetActive(!string.IsNullOrEmpty(offer.Description));
        CallToActionLabel.Value = offer.Description ?? "";
        // Only the first pack's button becomes a tutorial target.
        if (offer.ID == FirstPack.Id) Node.GetOrAddComponent<TutorialTarget>().MyType = TutorialTarget.TargetType.BREEDING_SCREEN_GROUP;
    }

    public void OnTapped() => OnSelected.RaiseFrom(this);
}
