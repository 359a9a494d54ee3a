using System.Numerics;

namespace Klavern.Engine;

/// <summary>A text input of one line, with selection, clipboard, a hint while it is empty and a count of what may still be entered.</summary>
public sealed class InputField : Control, IDragTarget
{
    private const double BlinkTime = 0.53, DoubleClickTime = 0.35;
    private const float RoomForCursor = 2;

    private readonly TextEditor _editor = new();
    private bool _isOnlyOffered;
    private TextCursor? _cursor;
    private string _value = "";
    private double _lastAction, _lastClick = double.NegativeInfinity;
    private bool _isBad;

    /// <summary>Shows what was typed. Its parent is the window through which a long text is seen.</summary>
    public Text? Label;

    /// <summary>Seen only while the field is empty.</summary>
    public Text? Placeholder;

    /// <summary>Shows "13 / 25" where there is a limit.</summary>
    public Text? Counter;

    /// <summary>On each edit, and when code sets a different text; a handler may write a cleaned text back.</summary>
    public BkEvent<string> OnChange { get; set; } = new();

    /// <summary>The field has lost the keyboard.</summary>
    public BkEvent<string> OnEndEdit { get; set; } = new();

    /// <summary>Return was pressed; the field keeps the keyboard.</summary>
    public BkEvent<string> OnSubmit { get; set; } = new();

    /// <summary>Most characters that can be typed; 0 sets no limit.</summary>
    public int Limit
    {
        get => _editor.Limit;
        set
        {
            _editor.Limit = value;
            Show();
        }
    }

    /// <summary>Takes the keyboard's focus unasked, with all text selected. Until the player uses the field, Escape still means "back".</summary>
    public void Offer()
    {
        Focus.Set(this, visible: true);
        _isOnlyOffered = true;
    }

    /// <summary>Marks the text as one that cannot be used.</summary>
    public bool IsBad
    {
        get => _isBad;
        set
        {
            _isBad = value;
            if (IsCreated) RefreshState();
        }
    }

    public string Value
    {
        get => _value;
        set
        {
            if (_value == value) return;
            _editor.SetText(value);
            TakeOver();
        }
    }

    public override string State =>
        !IsUsable ? "disabled" :
        IsBad ? "bad" :
        IsFocused ? "focus" :
        IsHovered ? "hover" : "rest";

    protected internal override bool ShowsRing => false;

    public DragAxes DragAxes => DragAxes.Horizontal;
    public void OnBeginDrag(Pointer pointer) { }
    public void OnDrag(Pointer pointer) => PutCursor(pointer, selects: true);
    public void OnEndDrag(Pointer pointer) { }

    public override void OnPointerDown(Pointer pointer)
    {
        base.OnPointerDown(pointer);
        if (!IsUsable) return;
        bool isDouble = Clock.UnscaledTime - _lastClick < DoubleClickTime;
        _lastClick = Clock.UnscaledTime;
        PutCursor(pointer, Keys.Shift);
        if (isDouble) _editor.SelectWordAt(_editor.Cursor);
    }

    protected override void OnCreate()
    {
        if (Label is { } label)
        {
            (label.ReadsMarks, label.Overflows, label.Wraps) = (false, true, false);
            _cursor = (TextCursor)label.Node.AddComponent(new TextCursor { Editor = _editor, Label = label, Enabled = false, TakesTouches = false });
            _cursor.Tone = "focus";
        }
        Show();
    }

    protected override void OnFrame()
    {
        if (_cursor == null) return;
        _cursor.Enabled = IsFocused && (Clock.UnscaledTime - _lastAction) % (2 * BlinkTime) < BlinkTime;
        if (IsFocused) KeepCursorInSight();
    }

    protected internal override void OnFocus(bool isFocused)
    {
        _isOnlyOffered = false;
        _lastAction = Clock.UnscaledTime;
        if (isFocused && Focus.IsVisible) _editor.SelectAll();
        if (isFocused) return;
        _editor.MoveTo(_editor.Cursor, selects: false);
        ScrollTo(0);
        OnEndEdit.Raise(_value);
    }

    protected internal override void OnKeys()
    {
        if (!_isOnlyOffered && Keys.WasPressed(Key.Escape))
        {
            Keys.SpendEscape();
            Focus.Clear();
            return;
        }
        if (Keys.Command) RunShortcut();
        else if (Keys.Text.Length > 0) _editor.Insert(Keys.Text);
        MoveOrDelete();
        if (_editor.Text != _value) TakeOver();
        if (Keys.WasPressed(Key.Enter) || Keys.WasPressed(Key.KeypadEnter)) OnSubmit.Raise(_value);
    }

    private void RunShortcut()
    {
        if (Keys.WasPressed(Key.A)) _editor.SelectAll();
        if (Keys.WasStruck(Key.V)) _editor.Insert(Clipboard.Text);
        if ((Keys.WasPressed(Key.C) || Keys.WasPressed(Key.X)) && _editor.Selection.Length > 0) Clipboard.Text = _editor.Selection;
        if (Keys.WasPressed(Key.X)) _editor.Insert("");
        KeepCursorLit();
    }

    private void MoveOrDelete()
    {
        if (Keys.WasStruck(Key.Backspace)) _editor.Delete(-1, Keys.Command);
        else if (Keys.WasStruck(Key.Delete)) _editor.Delete(1, Keys.Command);
        else if (Keys.WasStruck(Key.Left)) _editor.Step(-1, Keys.Command, Keys.Shift);
        else if (Keys.WasStruck(Key.Right)) _editor.Step(1, Keys.Command, Keys.Shift);
        else if (Keys.WasStruck(Key.Home) || Keys.WasStruck(Key.Up)) _editor.MoveTo(0, Keys.Shift);
        else if (Keys.WasStruck(Key.End) || Keys.WasStruck(Key.Down)) _editor.MoveTo(_editor.Text.Length, Keys.Shift);
        else return;
        KeepCursorLit();
    }

    private void TakeOver()
    {
        _value = _editor.Text;
        KeepCursorLit();
        Show();
        OnChange.Raise(_value);
    }

    /// <summary>Keeps the cursor lit for a moment after each action.</summary>
    private void KeepCursorLit()
    {
        _isOnlyOffered = false;
        _lastAction = Clock.UnscaledTime;
        Canvas.Invalidate();
    }

    private void Show()
    {
        if (Label != null) Label.Value = _value;
        if (Placeholder != null) Placeholder.Enabled = _value.Length == 0;
        if (Counter != null) Counter.Value = Limit > 0 && _editor.Length > 0 ? $"{_editor.Length} / {Limit}" : "";
    }

    private void PutCursor(Pointer pointer, bool selects)
    {
        if (!IsUsable || Label is not { } label || label.Rect.ToLocal(pointer.Position) is not { } point) return;
        _editor.MoveTo(label.CharacterAt(point), selects);
        KeepCursorLit();
    }

    /// <summary>A text longer than its window slides so that the cursor is seen, and back when it gets shorter.</summary>
    private void KeepCursorInSight()
    {
        if (Label?.Node.Parent?.Rect is not { } window) return;
        float cursor = Label.CaretAt(_editor.Cursor).X + Label.Rect.PivotInParent.X;
        float hidden = Math.Min(0, cursor - window.LocalMin.X) + Math.Max(0, cursor - window.LocalMax.X + RoomForCursor);
        float longestWay = Math.Max(0, Label.PreferredSize(float.PositiveInfinity).X + RoomForCursor - window.Width);
        ScrollTo(Math.Clamp(hidden - Label.Rect.AnchoredPosition.X, 0, longestWay));
    }

    private void ScrollTo(float slid)
    {
        if (Label?.Rect is { } rect) rect.AnchoredPosition = new Vector2(-slid, rect.AnchoredPosition.Y);
    }
}
