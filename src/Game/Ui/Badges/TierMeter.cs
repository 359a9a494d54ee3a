using Klavern.Engine;

namespace Klavern;

/// <summary>A row of cells for the classes that a horse can reach. Its layout says all that it shows.</summary>
public sealed class TierMeter : Component
{
    public Node? TierMeterCellTemplate;
}
