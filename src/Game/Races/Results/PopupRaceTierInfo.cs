using System.Numerics;
using Klavern.Engine;

namespace Klavern;

/// <summary>The popup for a horse that has reached the top class: the presenter shows the trophies that it may run for now.</summary>
public sealed class PopupRaceTierInfo : UIPopupBase
{
    private const float LadyHidden = -1000, LadyShown = -160;
    private const double GrowSeconds = 0.2;

    public AnimatedDialogue Dialoguer = null!;
    public Node SpeechBubble = null!;
    public Node GoldTrophy = null!, SilverTrophy = null!, BronzeTrophy = null!, Burst = null!;
    public Node BackingImage = null!;
    public Node TutorialLady = null!;

    public static void Open() => PopupLoader.LoadPopup(Popups.PopupRaceTierInfo);

    protected override void PopupStart()
    {
        BkUtils.SetLocalPosX(TutorialLady, LadyHidden);
        GoldTrophy.LocalScale = SilverTrophy.LocalScale = BronzeTrophy.LocalScale = Burst.LocalScale = Vector3.Zero;
        BackingImage.ScaleTo(1.2f, 8).Ease(Ease.Linear).Loop(kind: LoopKind.BackAndForth);
        TutorialLady.MoveXTo(LadyShown, 0.4).After(0.1);
        CallAfter(0.75, ShowTrophies);
        CallAfter(1.5, () =>
        {
            SpeechBubble.SetActive(true);
            Dialoguer.ReadOneLine(BkLoc.T("expertTierPopUnlocked"));
        });
    }

    private void ShowTrophies()
    {
        BronzeTrophy.ScaleTo(1, GrowSeconds).Ease(Ease.OutSine);
        SilverTrophy.ScaleTo(1, GrowSeconds).Ease(Ease.OutSine).After(0.1);
        GoldTrophy.ScaleTo(1, GrowSeconds).Ease(Ease.InOutSine).After(0.25);
        Burst.ScaleTo(1, GrowSeconds).After(0.3);
        AudioManager.Instance?.PlayDingNeigh();
    }
}
