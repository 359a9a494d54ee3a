using Klavern.Engine;

namespace Klavern;

/// <summary>A placeholder that keeps a place in a list until the card for it is there.</summary>
public sealed class BreedingRightPlaceholder : Component
{
    public Node Graphic = null!;

    public BreedingRightSelector? MySelector { get; private set; }

    public void ReplaceWithRealSelector(BreedingRightSelector card)
    {
        MySelector = card;
        Graphic.SetActive(false);
        card.Node.SetParent(Node);
        BkUtils.ResetToZero(card.Node, resetScale: true);
    }
}
