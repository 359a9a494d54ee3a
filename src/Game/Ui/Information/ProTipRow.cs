using Klavern.Engine;

namespace Klavern;

/// <summary>One tip of the help popup on a coloured ground.</summary>
public sealed class ProTipRow : Component
{
    public Text TipText = null!;
    public Graphic Backing = null!;

    public void SetData(string text, Color backing) => (TipText.Value, Backing.Color) = (text, backing);
}
