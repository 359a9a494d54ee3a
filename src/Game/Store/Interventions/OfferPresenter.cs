using Klavern.Engine;

namespace Klavern;

/// <summary>The presenter below an offer popup: she slides in from the left and has a word to say.</summary>
public sealed class OfferPresenter : UIComponentBase
{
    private const float HiddenX = -1500;

    /// <summary>The text key of what the presenter says, in one of its wordings.</summary>
    public string Commentary = "";
    public Node SpeechBubble = null!;
    public AnimatedDialogue Dialoguer = null!;

    public void Enter()
    {
        BkUtils.SetLocalPosX(Node, HiddenX);
        SpeechBubble.SetActive(false);
        Node.MoveXTo(0, 0.35).After(0.3).OnEnd(() =>
        {
            SpeechBubble.SetActive(true);
            BkUtils.PunchScale(SpeechBubble);
            Dialoguer.ReadOneLine(BkLoc.T(Wordings.Fresh(Commentary)));
        });
    }
}
