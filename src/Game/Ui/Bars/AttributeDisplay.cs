using Klavern.Engine;

namespace Klavern;

/// <summary>The attribute panel of a horse's card.</summary>
public sealed class AttributeDisplay : Component
{
    public void InitializeSingleBar(RacingModule racing, AgingModule? aging, bool animate) { }
}
