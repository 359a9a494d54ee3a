using Klavern.Engine;

namespace Klavern;

/// <summary>A jockey's bond with one horse, as a bar.</summary>
public sealed class BondsComponent : Component
{
    public Text HorseName = null!;
    public Text PercentText = null!;

    /// <summary>The bar, which the layout shows at its full width.</summary>
    public UiRect Fillbar = null!;

    public void Init(Horse horse, int bondLevel)
    {
        HorseName.Value = horse.Name;
        PercentText.Value = ((double)bondLevel / Jockey.StrongestBond).ToPercent();
        Fillbar.Width *= (float)bondLevel / Jockey.StrongestBond;
    }
}
