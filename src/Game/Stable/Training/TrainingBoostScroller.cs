using Klavern.Engine;

namespace Klavern;

/// <summary>One boost on its wheel, with the number that the player has in store.</summary>
public sealed class TrainingBoostScroller : Component
{
    private const float LockedAlpha = 0.3f;

    public TrainingIconComponent Icon = null!;
    public Text Title = null!;
    public Node OwnedMarker = null!;
    public Text OwnedCount = null!;

    public DisplayOffer? Offer { get; private set; }

    public void SetData(DisplayOffer offer)
    {
        Offer = offer;
        Title.Value = offer.Title;
        Icon.SetOffer(offer);
        uint owned = TrainingChoice.BoostOf(offer) is { } boost ? User.Inventory.AmountOwned(boost) : 0;
        OwnedMarker.SetActive(owned > 0);
        OwnedCount.Value = "x" + owned.ToGrouped();
        if (TutorialManager.IsMyTutorialDone()) return;

        BkUtils.SetAlpha(Title, LockedAlpha);
        Icon.SetColor(Color.White with { A = LockedAlpha });
    }
}
