using Klavern.Engine;

namespace Klavern;

/// <summary>Shows one layout alone on the canvas, and builds it again when F5 has read the files anew.</summary>
public sealed class LayoutPreview : Component
{
    private string _layout = "";

    public static void Open(string layout)
    {
        var root = new Node("Canvas", isInterface: true);
        root.Rect!.Size = Canvas.Size;
        var view = root.AddComponent<LayoutPreview>();
        view._layout = layout;
        root.AddComponent<ReloadKey>();
        view.Build();
    }

    protected override void OnCreate() => ReloadKey.OnReloaded += Build;
    protected override void OnDestroyed() => ReloadKey.OnReloaded -= Build;

    private void Build()
    {
        BkUtils.DeleteChildren(Node);
        Layouts.TryInstantiate(_layout, Node);
        // A screen's or popup's own start needs the running game: here it stays as its file says.
        foreach (var view in Node.GetComponentsInChildren<UIScreenBase>()) view.Enabled = false;
    }
}
