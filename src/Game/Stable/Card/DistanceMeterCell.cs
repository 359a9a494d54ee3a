using Klavern.Engine;

namespace Klavern;

/// <summary>One furlong of a <see cref="DistanceMeter"/>.</summary>
public sealed class DistanceMeterCell : Component
{
    public Graphic ActiveImage = null!;

    public void SetBG(bool active) => ActiveImage.Enabled = active;
}
