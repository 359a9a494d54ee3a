namespace Klavern.Engine;

/// <summary>The keyboard as of this frame.</summary>
public static class Keys
{
    private const double RepeatDelay = 0.42, RepeatInterval = 0.034;

    private static readonly HashSet<Key> Down = [], Pressed = [], Released = [];
    private static Key? _repeating;
    private static double _nextRepeat;
    private static bool _escapeIsSpent;

    /// <summary>Finished characters typed in this frame.</summary>
    public static string Text { get; private set; } = "";

    public static bool IsDown(Key key) => Down.Contains(key);
    public static bool WasPressed(Key key) => Pressed.Contains(key);
    public static bool WasReleased(Key key) => Released.Contains(key);

    /// <summary>Pressed, or held long enough to count once more.</summary>
    public static bool WasStruck(Key key) => WasPressed(key) || RepeatsNow && _repeating == key;

    public static bool Shift => IsDown(Key.LeftShift) || IsDown(Key.RightShift);

    /// <summary>
    /// The key for shortcuts: Control, or Command on a Mac. With the right Alt key, Control stands for the AltGr that types
    /// letters such as the Polish "ł".
    /// </summary>
    public static bool Command => OperatingSystem.IsMacOS()
        ? IsDown(Key.LeftSuper) || IsDown(Key.RightSuper)
        : (IsDown(Key.LeftControl) || IsDown(Key.RightControl)) && !IsDown(Key.RightAlt);

    /// <summary>The release of Escape means "back", unless the key has just left an input field.</summary>
    public static bool Back => WasReleased(Key.Escape) && !_escapeIsSpent;

    internal static bool HasNews => Pressed.Count > 0 || Text.Length > 0 || RepeatsNow;

    /// <summary>A key was pressed in this frame that does something instead of typing.</summary>
    internal static bool HasCommand { get; private set; }

    internal static void SpendEscape() => _escapeIsSpent = true;

    private static bool RepeatsNow { get; set; }

    internal static void BeginFrame()
    {
        if (Released.Contains(Key.Escape)) _escapeIsSpent = false;
        Pressed.Clear();
        Released.Clear();
        Text = "";
        HasCommand = false;
        RepeatsNow = _repeating != null && Clock.UnscaledTime >= _nextRepeat;
        if (RepeatsNow) _nextRepeat = Clock.UnscaledTime + RepeatInterval;
    }

    internal static void Press(Key key)
    {
        if (!Down.Add(key)) return;
        Pressed.Add(key);
        if (key >= Key.LeftShift) return; // Shift beside a held arrow key selects, and the arrow goes on
        HasCommand |= key >= Key.Escape || Command;
        _repeating = key;
        _nextRepeat = Clock.UnscaledTime + RepeatDelay;
    }

    internal static void Release(Key key)
    {
        if (!Down.Remove(key)) return;
        Released.Add(key);
        if (_repeating == key) _repeating = null;
    }

    internal static void Type(string text) => Text += text;

    internal static void Reset()
    {
        Down.Clear();
        _repeating = null;
        _escapeIsSpent = false;
        BeginFrame();
    }
}
