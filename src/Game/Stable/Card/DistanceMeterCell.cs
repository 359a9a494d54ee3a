using Klavern.Engine;

namespace Klavern;

/// <summary>One furlong of a <see cref="DistanceMeter"/>.</summary>
public sealed class DistanceMeterCell : Component
{
    public Text? Label;
    public Graphic ActiveImage = null!;

    public void SetBG(bool active) => ActiveImage.Enabled = active;

    public void SetText(string text)
    {
        if (Label != null) Label.Value = text;
    }
}
