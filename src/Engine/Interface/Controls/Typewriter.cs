namespace Klavern.Engine;

/// <summary>The typewriter effect: shows the text beside it letter by letter, in game time. Marks are never split.</summary>
public sealed class Typewriter : Component
{
    /// <summary>They stand at once. The first frame of a new screen can take long, and a speech without a word looks broken.</summary>
    private const int FirstLetters = 3;

    private double _typed;

    /// <summary>Characters a second.</summary>
    public float Rate = 40;

    /// <summary>How fast time passes for whoever speaks, against the game's.</summary>
    public double Speed { get; set; } = 1;

    /// <summary>Without one, the text on the typewriter's own node.</summary>
    public Text? Target;

    /// <summary>For each character that appears.</summary>
    public BkEvent OnCharacter { get; set; } = new();

    /// <summary>The whole text is there, typed or skipped to.</summary>
    public BkEvent OnEnd { get; set; } = new();

    public bool IsTyping { get; private set; }
    public bool IsComplete => !IsTyping;

    public void Type(string text)
    {
        if (Screen is not { } screen) return;
        screen.Value = text;
        _typed = screen.VisibleCharacters = FirstLetters;
        IsTyping = true;
    }

    /// <summary>Shows all of it at once.</summary>
    public void Skip()
    {
        if (IsTyping) Finish();
    }

    protected override void OnFrame()
    {
        if (!IsTyping || Screen is not { } screen) return;
        int before = (int)_typed;
        _typed += Rate * Speed * Clock.Delta;
        int now = (int)Math.Min(_typed, screen.CharacterCount);
        screen.VisibleCharacters = now;
        for (int i = before; i < now && IsTyping; i++) OnCharacter.Raise();
        if (IsTyping && now >= screen.CharacterCount) Finish();
    }

    private void Finish()
    {
        IsTyping = false;
        if (Screen is { } screen) screen.VisibleCharacters = int.MaxValue;
        OnEnd.Raise();
    }

    private Text? Screen => Target ??= Node.GetComponent<Text>();
}
