using System.Numerics;
using Klavern.Engine;

namespace Klavern;

/// <summary>The lines that the player taps through, and the bubble that explains a row.</summary>
public sealed partial class PostRaceHorseInfoScreen
{
    public Node ScreenTapCatcher = null!;
    public JockeyPortrait JockeyContainer = null!;
    public Node HelperContainer = null!;
    public AnimatedDialogue Dialoguer = null!;
    public Node ContinueArrow = null!;
    public Node BubbleContainer = null!;
    public Text BubbleText = null!;

    private readonly Queue<SpokenText> _dialogueLines = [];

    private sealed record SpokenText(Node Speaker, LocalizedString Line);

    public void OnScreenTapped()
    {
        BubbleContainer.SetActive(false);
        if (!_dialogueLines.TryDequeue(out var next))
        {
            AudioManager.Instance?.PlayTickSound();
            ScreenTapCatcher.SetActive(false);
            return;
        }
        JockeyContainer.Node.SetActive(next.Speaker == JockeyContainer.Node);
        HelperContainer.SetActive(next.Speaker == HelperContainer);
        Dialoguer.ReadOneLine(next.Line);
        ContinueArrow.SetActive(_dialogueLines.Count > 0);
    }

    /// <param name="key">Of the text, and the name of the node that the bubble hangs on.</param>
    public void OnRowInfoTapped(string key)
    {
        if (BkUtils.FindRecursive(Node, key) is not { } mount) return;
        BubbleText.Value = BkLoc.T(key);
        BubbleContainer.SetParent(mount);
        BubbleContainer.Rect!.AnchoredPosition = Vector2.Zero;
        BubbleContainer.SetActive(true);
        BkUtils.PunchScale(BubbleContainer);
        ScreenTapCatcher.SetActive(true);
    }

    /// <summary>Adds a line to those that wait, and shows the arrow again in case the player has read all others.</summary>
    private void Say(Node speaker, LocalizedString line)
    {
        _dialogueLines.Enqueue(new SpokenText(speaker, line));
        ScreenTapCatcher.SetActive(true);
        ContinueArrow.SetActive(true);
    }
}
