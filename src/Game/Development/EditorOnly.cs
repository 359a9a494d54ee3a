using Klavern.Engine;

namespace Klavern;

/// <summary>Hides its node everywhere but in the layout preview.</summary>
public sealed class EditorOnly : Component
{
    protected override void OnCreate()
    {
        if (World.Find<LayoutPreview>() == null) Node.SetActive(false);
    }
}
