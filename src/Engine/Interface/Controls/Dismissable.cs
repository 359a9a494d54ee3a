namespace Klavern.Engine;

/// <summary>A drawer, a menu or a "Cancel": as long as the pointer could reach it, it gets the back key first.</summary>
public sealed class Dismissable : Component
{
    /// <summary>A touch anywhere else dismisses it too, as it does a menu, and does nothing more.</summary>
    public bool ByTouchElsewhere;

    /// <summary>A touch on this is not elsewhere: the button that opens and closes it.</summary>
    public Node? Opener;

    public BkEvent OnDismiss { get; set; } = new();

    /// <summary>Dismisses the last one in the tree that the pointer could reach; false when there is none.</summary>
    public static bool DismissOne()
    {
        var open = World.FindAll<Dismissable>().FindLast(each => each.Enabled && HitTest.IsReachable(each.Node));
        open?.OnDismiss.Raise();
        return open != null;
    }

    protected override void OnFrame()
    {
        if (!ByTouchElsewhere || InputSystem.Pointer.Phase != PointerPhase.Began) return;
        if (TouchRouter.Touches(Node) || (Opener != null && TouchRouter.Touches(Opener))) return;
        // Below a popup it closes too, but the touch is the popup's.
        if (HitTest.IsReachable(Node)) TouchRouter.CancelPress();
        OnDismiss.Raise();
    }
}
