using Klavern.Engine;

namespace Klavern;

/// <summary>Names the pieces of the studio set.</summary>
public sealed class TelevisionStudio : Component
{
    public Node VideoScreen = null!;
    public Node AnnouncerLeft = null!;
    public Node AnnouncerRight = null!;
    public Node Desk = null!;
}
