namespace Klavern.Engine;

/// <summary>The system's clipboard; without a window a text of our own stands in.</summary>
public static class Clipboard
{
    private static string _text = "";

    /// <summary>Null for what is no text, such as a picture.</summary>
    internal static Func<string?>? ReadSystem;
    internal static Action<string>? WriteSystem;

    public static string Text
    {
        get => ReadSystem == null ? _text : ReadSystem() ?? "";
        set
        {
            _text = value;
            WriteSystem?.Invoke(value);
        }
    }
}
