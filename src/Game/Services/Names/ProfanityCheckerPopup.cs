using Klavern.Engine;

namespace Klavern;

/// <summary>The small popup while a name is checked, and what became of it.</summary>
public sealed class ProfanityCheckerPopup : Component
{
    private const double ReadingSeconds = 1.5, ShrinkSeconds = 0.25;

    public Node Frame = null!;
    public Text CheckText = null!;

    private string _origText = "";

    public void Show(string stringBeingChecked)
    {
        _origText = stringBeingChecked;
        Frame.SetActive(true);
        CheckText.Value = BkLoc.T("checking-profanity", new BkLocHash("string", stringBeingChecked));
    }

    public void Hide(string finalWord, Action onComplete)
    {
        if (finalWord != _origText)
        {
            AudioManager.Instance?.PlayErrorSmall();
            CheckText.Value = BkLoc.T("changed-for-profanity", new BkLocHash("name", finalWord));
        }
        CallAfterUnscaled(ReadingSeconds, () =>
        {
            AudioManager.Instance?.PlayPopUpOpen();
            Frame.ScaleTo(0, ShrinkSeconds).OnEnd(onComplete);
        });
    }
}
