using Klavern.Engine;
using Klavern.Scheduling;

namespace Klavern;

/// <summary>In which class of races a horse runs: a picture, a name on a plate in the tier's colour, or both.</summary>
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

    /// <summary>Race cards say the race's tier in other ways; the badge keeps what it showed.</summary>
    public void SetTier(RaceTiers tier) { }
}
