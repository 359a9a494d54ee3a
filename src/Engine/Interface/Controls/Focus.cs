namespace Klavern.Engine;

/// <summary>
/// The keyboard focus. Tab moves on in the order of the tree; Enter and the space bar press. Keys that no control claims go to the default button and
/// to the carousel in view.
/// </summary>
public static class Focus
{
    /// <summary>The tag of a button that only leads on and costs nothing, such as "Continue" or a speech that waits for a click.</summary>
    public const string GoesOnTag = "GoesOn";

    public static Control? Current { get; private set; }

    /// <summary>True once the keyboard moved the focus, until the pointer does: only then a ring shows where it is.</summary>
    public static bool IsVisible { get; private set; }

    /// <summary>What Enter and the space bar press while no control shows the focus.</summary>
    public static Func<Button?>? DefaultButton { get; set; }

    public static void Set(Control? control, bool visible = false)
    {
        var last = Current;
        IsVisible = visible && control != null;
        Current = control;
        if (last != control && last is { IsAlive: true }) last.IsFocused = false;
        if (Current != control) return; // what heard of the loss has moved the focus on
        if (control != null) control.IsFocused = true;
        FocusRing.Show(IsVisible ? control : null);
    }

    public static void Clear() => Set(null);

    internal static void FollowTouch(Control? control) => Set(control is { IsUsable: true } ? control : null);

    /// <summary>Handles the keys of this frame. What a popup or an input lock covers hears none.</summary>
    internal static void ReadKeys()
    {
        if (Current is { IsActiveAndEnabled: false } or { IsUsable: false }) Clear();
        if (!Keys.HasNews) return;
        if (Keys.WasStruck(Key.Tab))
        {
            Move(Keys.Shift ? -1 : 1);
            return;
        }
        var control = Current != null && HitTest.IsReachable(Current.Node) ? Current : null;
        control?.OnKeys();
        if (control is InputField) return;
        if (WasActivated) Activate(IsVisible && control != null ? control : DefaultButton?.Invoke() ?? FindWayOn());
        else if (control is not Slider) TurnPages();
    }

    private static Button? FindWayOn() => World.FindAllWithTag(GoesOnTag).FindLast(HitTest.IsReachable)?.GetComponent<Button>();

    private static void Activate(Control? control)
    {
        if (control is { IsActiveAndEnabled: true } && HitTest.IsReachable(control.Node)) control.OnActivated();
    }

    private static void TurnPages()
    {
        int across = Direction(Key.Left, Key.Right), up = Direction(Key.Down, Key.Up);
        if (across == 0 && up == 0) return;
        var axis = across != 0 ? DragAxes.Horizontal : DragAxes.Vertical;
        World.FindAll<Carousel>().FindLast(carousel => carousel.Enabled && carousel.DragAxes == axis && HitTest.IsReachable(carousel.Node))
            ?.Turn(across != 0 ? across : up);

        static int Direction(Key less, Key more) => Keys.WasStruck(less) ? -1 : Keys.WasStruck(more) ? 1 : 0;
    }

    private static bool WasActivated =>
        Keys.WasPressed(Key.Enter) || Keys.WasPressed(Key.KeypadEnter) || Keys.WasPressed(Key.Space);

    private static void Move(int step)
    {
        var controls = World.FindAll<Control>().Where(CanTakeFocus).ToList();
        if (controls.Count == 0) return;
        int at = Current != null ? controls.IndexOf(Current) : step > 0 ? Math.Max(-1, controls.FindIndex(IsLikely) - 1) : 0;
        var next = controls[(at + step + controls.Count) % controls.Count];
        next.Node.GetComponentInParent<ScrollView>()?.Reveal(next.Rect);
        Set(next, visible: true);
    }

    /// <summary>Whether the control is the step that most players take next, where the Tab key begins.</summary>
    private static bool IsLikely(Control control) => control.Node.GetComponent<Panel>()?.Style?.StartsWith("primary", StringComparison.Ordinal) == true;

    /// <summary>What a popup or an input lock covers is out of reach; what a list has scrolled away is not.</summary>
    private static bool CanTakeFocus(Control control)
    {
        if (!control.IsUsable || !control.Enabled || control.Node.Rect == null) return false;
        return HitTest.IsReachable(control.Node)
            || control.Node.GetComponentInParent<ScrollView>() is { } list && HitTest.IsReachable(list.Node);
    }
}
