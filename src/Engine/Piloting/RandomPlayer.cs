using System.Numerics;

namespace Klavern.Engine;

/// <summary>
/// Random clicks, drags and keys, the same for the same seed. Most clicks go to a control that can be reached, by preference to one
/// that was seldom pressed, so that the play gets deep into the game. Every move stands in the log.
/// </summary>
internal sealed class RandomPlayer(int seed)
{
    private static readonly Key[] KeysToPress = [Key.Escape, Key.Escape, Key.Enter, Key.Space, Key.Tab, Key.Left, Key.Right, Key.Up, Key.Down, Key.Backspace];
    private static readonly string[] TextsToType = ["Saltmarsh", " ", "İı ß 馬 حصان", "<color=red>{0}%\"\\", "A name far too long for any label of the game"];

    /// <summary>In frames. The short ones catch views that are still on their way in or out.</summary>
    private static readonly int[] Pauses = [0, 0, 2, 5, 10, 10, 15, 20, 30];

    private readonly Random _random = new(seed);
    private readonly Dictionary<string, int> _presses = [];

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
        var reachable = World.FindAll<IPressTarget>().OfType<Component>()
            .Where(target => target is { Enabled: true } and not Control { IsUsable: false } && HitTest.IsReachable(target.Node))
            .Select(target => (target.Node, Path: PathOf(target.Node))).ToList();
        if (reachable.Count == 0) return Click(Anywhere());
        var (node, path) = reachable.MinBy(control => (prefersNew ? _presses.GetValueOrDefault(control.Path) + 1 : 1) * _random.NextDouble());
        _presses[path] = _presses.GetValueOrDefault(path) + 1;
        bool isDouble = _random.Next(10) == 0;
        InputSystem.InjectTap(node);
        if (isDouble) InputSystem.InjectTap(node);
        return (isDouble ? "double click on " : "click on ") + path;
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

    private static string PathOf(Node node) => node.Parent == null ? node.Name : $"{PathOf(node.Parent)}/{node.Name}";
}
