namespace Klavern.Engine;

/// <summary>The system's clipboard; without a window a text of our own stands in.</summary>
public static class Clipboard
{
    private static string _text = "";

    internal static Func<string>? ReadSystem;
    internal static Action<string>? WriteSystem;

    public static string Text
    {
        get => ReadSystem?.Invoke() ?? _text;
        set
        {
            _text = value;
            WriteSystem?.Invoke(value);
        }
    }
}
