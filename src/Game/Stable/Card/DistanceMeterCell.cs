using Klavern.Engine;

namespace Klavern;

/// <summary>One furlong of a <see cref="DistanceMeter"/>.</summary>
public sealed class DistanceMeterCell : Component
{
    /// <summary>The number of the furlong, for meters with room for it.</summary>
    [Layout] public Text? Label { get; set; }
    public Graphic ActiveImage = null!;

    public void SetBG(bool active) => ActiveImage.Enabled = active;

    public void SetText(string text) => Label?.Value = text;
}
