namespace Klavern.Engine;

/// <summary>
/// Puts a frame's keys and characters back into the order in which they were typed. The window reports each kind by itself, and no releases. After a slow
/// frame "Control, A, B, o, l, t" may mean that all of them were pressed with Control, or that the player has selected all and written a name. The
/// characters tell: a key that is struck with Control types none.
/// </summary>
internal static class TypedKeys
{
    private const int FirstKeypadKey = 320;

    /// <param name="keys">In the window's numbers, with those that the game does not know.</param>
    /// <param name="held">The keys that are down; kept up to date.</param>
    public static void Inject(IReadOnlyList<int> keys, Queue<string> characters, HashSet<Key> held)
    {
        int commandsLeft = keys.Count(Types) - characters.Count;
        for (int i = 0; i < keys.Count; i++)
        {
            bool isCommand = held.Any(IsCommand) && (i > 0 && IsCommand((Key)keys[i - 1]) || commandsLeft > keys.Skip(i).Count(key => IsCommand((Key)key)));
            bool types = Types(keys[i]) && !isCommand && characters.Count > 0;
            if (types) ReleaseCommand(held);
            else if (Types(keys[i])) commandsLeft--;
            Strike((Key)keys[i], held);
            if (types) InputSystem.InjectText(characters.Dequeue());
        }
        while (characters.TryDequeue(out string? character)) InputSystem.InjectText(character);
    }

    private static void Strike(Key key, HashSet<Key> held)
    {
        if (!Enum.IsDefined(key)) return;
        if (!held.Add(key)) InputSystem.InjectKeyUp(key); // let go and struck again since the last frame
        InputSystem.InjectKeyDown(key);
    }

    /// <summary>Beside the right Alt key, Control is half of AltGr, which does type.</summary>
    private static void ReleaseCommand(HashSet<Key> held)
    {
        if (held.Contains(Key.RightAlt)) return;
        foreach (var key in held.Where(IsCommand).ToList())
        {
            held.Remove(key);
            InputSystem.InjectKeyUp(key);
        }
    }

    private static bool Types(int key) => key is < (int)Key.Escape or >= FirstKeypadKey and < (int)Key.KeypadEnter;

    private static bool IsCommand(Key key) => key is Key.LeftControl or Key.RightControl or Key.LeftSuper or Key.RightSuper;
}
