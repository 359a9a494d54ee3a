using Klavern.Engine;

namespace Klavern;

/// <summary>One card of a <see cref="CardStack"/>.</summary>
public sealed class StackableCard : Component
{
    public Text Label = null!;
    public Image Off = null!;
    /// <summary>Darkens the cards that lie further back.</summary>
    public Graphic Scrim = null!;
}
