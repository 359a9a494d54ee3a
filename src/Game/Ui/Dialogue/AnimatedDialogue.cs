using Klavern.Engine;

namespace Klavern;

/// <summary>
/// A typed dialogue: types line after line through the <see cref="Typewriter"/> beside it. Lines advance by themselves;
/// a tap completes the line, the next one goes on.
/// </summary>
public sealed class AnimatedDialogue : Component
{
    public float delayBetweenLines = 1.75f;

    /// <summary>Lines still to type; null until somebody speaks.</summary>
    private Queue<string>? _dialogueLines;
    private DelayedCall? _nextLine;

    /// <summary>How fast the speaker talks, against the usual.</summary>
    public double Speed { set => Typewriter.Speed = value; }

    public bool IsDialogueComplete => _dialogueLines is { Count: 0 } && Typewriter.IsComplete;

    /// <summary>The typewriter beside this component. It can have a line before anybody sees it.</summary>
    private Typewriter Typewriter => field ??= Node.GetComponent<Typewriter>()!;

    protected override void OnCreate() => Typewriter.OnEnd += HandlePrintCompleted;

    protected override void OnDestroyed()
    {
        _nextLine?.Cancel();
        Typewriter.OnEnd -= HandlePrintCompleted;
    }

    public void InitAndBegin(List<string> listOfStrings, float delayBetweenLines)
    {
        this.delayBetweenLines = delayBetweenLines;
        _dialogueLines = new Queue<string>(listOfStrings);
        ShowNextLine();
    }

    public void ReadOneLine(LocalizedString line)
    {
        _dialogueLines = new Queue<string>([line.Text]);
        ShowNextLine();
    }

    /// <summary>Completes the line, or types the next one: after a tap, or when the pause after a line is over.</summary>
    public void HandlePrintNextClicked()
    {
        if (!IsAlive || !Typewriter.IsAlive) return;
        if (Typewriter.IsTyping) Typewriter.Skip();
        else ShowNextLine();
    }

    /// <summary>Types the next line, and cancels the call that waits for the earlier one, which would cut this one short.</summary>
    private void ShowNextLine()
    {
        _nextLine?.Cancel();
        if (_dialogueLines != null && _dialogueLines.TryDequeue(out string? line)) Typewriter.Type(line);
    }

    private void HandlePrintCompleted()
    {
        _nextLine?.Cancel();
        _nextLine = CallAfterUnscaled(delayBetweenLines, HandlePrintNextClicked);
    }
}
