using System.Numerics;

namespace Klavern.Engine;

/// <summary>
/// Random clicks, drags and keys, the same for the same seed. Most clicks go to a control that can be reached, by preference to one
/// that was seldom pressed, so that the play gets deep into the game. Every move stands in the log.
/// </summary>
internal sealed class RandomPlayer(int seed)
{
    /// <summary>Of each press in a view, so much counts against its opener: else a view with many controls would take all the time.</summary>
    private const double OpenersShare = 0.5;

    private static readonly Key[] KeysToPress = [Key.Escape, Key.Escape, Key.Enter, Key.Space, Key.Tab, Key.Left, Key.Right, Key.Up, Key.Down, Key.Backspace];
    private static readonly string[] TextsToType = ["Saltmarsh", " ", "İı ß 馬 حصان", "<color=red>{0}%\"\\", "A name far too long for any label of the game"];

    /// <summary>Frames to wait between two moves, one of these by chance. The short ones catch views that are still on their way in or out.</summary>
    private static readonly int[] Pauses = [0, 0, 2, 5, 10, 10, 15, 20, 30];

    private readonly Random _random = new(seed);
    private readonly Dictionary<string, double> _presses = [];

    /// <summary>By view, the control that was pressed before it came.</summary>
    private readonly Dictionary<string, string> _openers = [];
    private HashSet<string> _views = [];
    private string _lastPressed = "";

    /// <summary>Hands one move to the input, and answers how many frames to wait after it.</summary>
    /// <param name="wantsToLeave">Tries the back key more often, and old controls as soon as new ones.</param>
    public int Move(bool wantsToLeave)
    {
        string move = _random.Next(100) switch
        {
            < 50 when Focus.Current is InputField => Type(OneOf(TextsToType)),
            < 25 when wantsToLeave => Press(Key.Escape),
            < 68 => PressControl(prefersNew: !wantsToLeave),
            < 76 => Click(Anywhere()),
            < 83 => Drag(Anywhere(), Anywhere()),
            < 87 => Wheel(Anywhere(), _random.Next(-8, 5)),
            < 98 => Press(OneOf(KeysToPress)),
            _ => Type(OneOf(TextsToType)),
        };
        EngineLog.Information(FormattableString.Invariant($"Random play at {Clock.UnscaledTime:0.00}: {move}"));
        return OneOf(Pauses);
    }

    private string PressControl(bool prefersNew)
    {
        var controls = World.FindAll<IPressTarget>().OfType<Component>().Select(target => (Target: target, Path: PathOf(target.Node))).ToList();
        NoteOpeners([.. controls.Select(control => ViewOf(control.Path))]);
        controls.RemoveAll(control => control.Target is { Enabled: false } or Control { IsUsable: false } || !HitTest.IsReachable(control.Target.Node));
        if (controls.Count == 0) return Click(Anywhere());

        var (chosen, path) = controls.MinBy(control => (prefersNew ? Wear(control.Target.Node, control.Path) : 1) * _random.NextDouble());
        var node = chosen.Node;
        _presses[_lastPressed = path] = _presses.GetValueOrDefault(path) + 1;
        if (_openers.GetValueOrDefault(ViewOf(path)) is { } opener) _presses[opener] = _presses.GetValueOrDefault(opener) + OpenersShare;
        bool isDouble = _random.Next(10) == 0;
        InputSystem.InjectTap(node);
        if (isDouble) InputSystem.InjectTap(node);
        return (isDouble ? "double click on " : "click on ") + path;
    }

    /// <summary>How worn a control is by earlier presses. Primary buttons lead on, so they wear slowly.</summary>
    private double Wear(Node node, string path) => (_presses.GetValueOrDefault(path) + 1) * (node.GetComponent<Panel>()?.Style == "primary" ? 0.15 : 1);

    private void NoteOpeners(HashSet<string> views)
    {
        foreach (string view in views.Except(_views)) _openers[view] = _lastPressed;
        _views = views;
    }

    private static string Click(Vector2 place)
    {
        InputSystem.InjectPress(place);
        InputSystem.InjectRelease();
        return "click " + Describe(place);
    }

    private string Drag(Vector2 from, Vector2 to)
    {
        InputSystem.InjectDrag(from, to, frames: _random.Next(2, 14));
        return "drag " + Describe(from);
    }

    private static string Wheel(Vector2 place, int notches)
    {
        InputSystem.InjectMove(place);
        InputSystem.InjectWheel(new Vector2(0, notches));
        return "wheel " + Describe(place);
    }

    private static string Press(Key key)
    {
        InputSystem.InjectKey(key);
        return "key " + key;
    }

    private static string Type(string text)
    {
        InputSystem.InjectText(text);
        return "type " + text;
    }

    private Vector2 Anywhere() => new Vector2(_random.NextSingle() - 0.5f, _random.NextSingle() - 0.5f) * Canvas.Size;
    private T OneOf<T>(T[] choices) => choices[_random.Next(choices.Length)];

    private static string Describe(Vector2 place) =>
        FormattableString.Invariant($"at {place.X:0},{place.Y:0} on {(HitTest.At(place) is { } node ? PathOf(node) : "nothing")}");

    /// <summary>A path runs from the root over a layer to the screen or popup.</summary>
    private static string ViewOf(string path) => string.Join('/', path.Split('/').Take(3));

    private static string PathOf(Node node) => node.Parent == null ? node.Name : $"{PathOf(node.Parent)}/{node.Name}";
}
