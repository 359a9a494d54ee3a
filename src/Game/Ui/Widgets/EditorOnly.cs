using Klavern.Engine;

namespace Klavern;

/// <summary>Shows only to designers, who look at the layout alone.</summary>
public sealed class EditorOnly : Component
{
    protected override void OnCreate()
    {
        if (World.Find<LayoutPreview>() == null) Node.SetActive(false);
    }
}
