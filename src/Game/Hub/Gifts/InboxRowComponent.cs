using Klavern.Engine;

namespace Klavern;

/// <summary>The row of one gift in the inbox.</summary>
public sealed class InboxRowComponent : UIComponentBase
{
    public static BkEvent<InboxRowComponent> OnClaimed = new();

    /// <summary>Holds everything that shows in the row; it slides away while the row keeps its place in the list.</summary>
    public Node Face = null!;
    public Text Description = null!;
    public Text Subtitle = null!;
    public ItemIconDisplay ItemIconDisplay = null!;
    public ItemCountDisplay ItemCountDisplay = null!;
    public Button ClaimButton = null!;

    /// <summary>The money that the gift brings.</summary>
    public VirtualCurrencyBundle? ContainedVCB { get; private set; }

    public void SetData(Gift gift)
    {
        Description.Value = gift.LocalizedTitle;
        Subtitle.Value = string.IsNullOrEmpty(gift.Description) ? "" : BkLoc.T(gift.Description);
        // Without a picture of its own the gift looks like what is in it.
        var content = gift is { SpritePath: null, AwardEnvelopes: [var first, ..] } ? ItemDisplayWrapper.Of(first) : null;
        ItemIconDisplay.SetIcon(gift.SpritePath ?? content?.ImagePath);
        ItemCountDisplay.SetCount(gift.Count == null ? content?.ItemCount : gift.CountBeside(Description.Value));
        if (gift.Awards.OfType<VirtualCurrencyBundleAward>().LastOrDefault() is { } money) ContainedVCB = money;
    }

    public void OnClaimPressed() => OnClaimed.RaiseFrom(this);
}
