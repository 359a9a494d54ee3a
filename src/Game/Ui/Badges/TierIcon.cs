using Klavern.Engine;
using Klavern.Scheduling;

namespace Klavern;

/// <summary>The badge of a horse's tier: a picture, a name on a plate in the tier's colour, or both.</summary>
public sealed class TierIcon : Component
{
    public void SetTier(HorseTiers tier)
    {
        if (Node.GetComponent<Image>() is { } image) image.Sprite = IconManager.SpriteFromHorseTier(tier);
        if (Node.GetComponentInChildren<Text>(includeInactive: true) is not { } label) return;
        label.Value = BkLoc.T(tier.ToString());
        if (Node.GetComponent<Panel>() is not { } plate) return;
        plate.Color = Theme.Current.Color($"tier.{tier}.plate");
        label.Color = Theme.Current.Color($"tier.{tier}.text");
    }
}
