using Klavern.Engine;

namespace Klavern;

/// <summary>Builds a layout below its node.</summary>
public sealed class LayoutLoader : Component
{
    public Template LayoutToLoad = null!;

    protected override void OnCreate() => LayoutToLoad.Instantiate(Node);
}
