namespace Klavern;

/// <summary>
/// The parameters of a screen or popup, by key. The view and the screen history share the caller's table.
/// Some keys count by their presence alone.
/// </summary>
public sealed class ScreenParams : Dictionary<string, object?>
{
    public bool Has(string key) => ContainsKey(key);

    /// <summary>The default when the key is absent.</summary>
    /// <exception cref="InvalidCastException">The value is of another type, which is a caller's mistake.</exception>
    public T? Get<T>(string key, T? fallback = default) => TryGetValue(key, out object? value) ? (T?)value : fallback;
}

/// <summary>Keys that the framework itself reads. Any other key belongs to one view, whose Open writes it.</summary>
public static class ScreenParamHelper
{
    /// <summary>A <see cref="Screens"/>: the history starts anew with it below the loaded screen.</summary>
    public const string FORCE_PREVIOUS_SCREEN = "force_previous_screen";
    /// <summary>If present, the way back stays as it is.</summary>
    public const string KEEP_HISTORY = "keep_history";
    public const string SCREEN_TRANSITION = "transition_type";
    /// <summary>A <see cref="BkAction"/> that runs after the popup was closed.</summary>
    public const string CLOSE_CALLBACK = "close_callback";
    public const string POPUP_TRANSITION_OPEN = "transition_open";
    public const string POPUP_TRANSITION_CLOSE = "transition_close";
    /// <summary>If present, the live 3D view shows behind the screen.</summary>
    public const string HIDE_STATIC_BACKGROUND = "hide_static_background";
    public const string HIDE_CLOSE_BUTTON = "hide_close_button";
    public const string USE_SCRIM = "use_scrim";
    public const string SCRIM_ALPHA = "scrim_alpha";
    /// <summary>If present, the popup tells of a failed request, above everything else.</summary>
    public const string NETWORK = "network";
    /// <summary>If present, an overlay takes the place of all others, or of its own kind.</summary>
    public const string DELETE_OTHERS = "delete_others", DELETE_SAME = "delete_same";
}
