using Klavern.Engine;

namespace Klavern;

/// <summary>A tab of the horse's information. The popup decides which one is lit, since it ignores a tap while a tab fills.</summary>
public sealed class InformationTabButton : Component
{
    public Node Highlight = null!;
}
