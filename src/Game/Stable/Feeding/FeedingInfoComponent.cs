using Klavern.Engine;

namespace Klavern;

/// <summary>The button of one food: what it adds, and whether it comes from the store room or has to be bought.</summary>
public sealed class FeedingInfoComponent : Component
{
    public Text NameLabel = null!;
    public Text WeightChangeLabel = null!;
    public Text AmountLabel = null!;
    public Image CostIcon = null!;
    public Image FoodIcon = null!;
    public Node OwnedTag = null!;
    public Image InfinitySymbol = null!;
    public Text OwnedCountLabel = null!;
    public Wiggle IconWiggle = null!;

    public void SetData(DisplayOffer offer, uint owned)
    {
        var meal = new Meal(offer);
        NameLabel.Value = meal.Food.GetName();
        FoodIcon.Sprite = IconManager.SpriteFromFood(meal.Food);
        WeightChangeLabel.Value = meal.Gain >= 0 ? BkLoc.T("feedGain", new BkLocHash("weight", meal.Gain.ToDigits())) : meal.Gain.ToDigits();

        bool isBought = owned == 0 && !offer.IsFree;
        CostIcon.Node.SetActive(isBought);
        OwnedTag.SetActive(!isBought);
        InfinitySymbol.Node.SetActive(owned == 0 && offer.IsFree);
        OwnedCountLabel.Value = owned > 0 ? "x" + owned.ToGrouped() : "";
        AmountLabel.Value = isBought ? UIUtils.VirtualCurrencyAmount(offer.VcPrice) : BkLoc.T(owned > 0 ? "USE1LABEL" : "FREE!");
        if (isBought) CostIcon.Sprite = IconManager.SpriteFromVirtualCurrencyBundle(offer.VcPrice);
    }
}
