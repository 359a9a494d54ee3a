using Klavern.Engine;

namespace Klavern;

/// <summary>The transition to a clip page: two captions slide in and out again over the race, and then comes the page.</summary>
public sealed class TelevisionTransitionScreen : Component
{
    private const float OffScreen = 700;
    private const double SlideSeconds = 0.4, FirstCaptionDelay = 1.5, SecondCaptionDelay = 2;

    public Text TextField01 = null!;
    public Text TextField02 = null!;

    /// <summary>The transition's background, stripes and captions.</summary>
    public Node AnimationItemsHolder = null!;

    /// <summary>What the page lays over the race. Hidden during the transition, through which the race shows.</summary>
    public Node PageContent = null!;

    private Tween? _animationFadeTween;

    private CanvasGroup Items => AnimationItemsHolder.GetComponent<CanvasGroup>()!;

    /// <summary>Plays the transition from its beginning, with the layout's own moving stripes.</summary>
    public void AnimateTransition(string lineOne, string lineTwo)
    {
        AnimationItemsHolder.SetActive(true);
        PageContent.SetActive(false);
        Node.SetActive(true);
        foreach (var tween in AnimationItemsHolder.GetComponentsInChildren<LayoutTween>()) tween.Restart();
        SetOffState();
        _animationFadeTween = Items.AlphaTo(1, 0.5).After(1).Ease(Ease.OutSine);
        SlideIn(TextField01, lineOne, -OffScreen).After(FirstCaptionDelay);
        SlideIn(TextField02, lineTwo, OffScreen).After(SecondCaptionDelay).OnEnd(AnimateOut);
    }

    public void SetOffState()
    {
        _animationFadeTween?.Kill();
        Items.Alpha = 0;
    }

    private static Tween SlideIn(Text caption, string line, float from)
    {
        caption.Value = line;
        caption.Node.KillTweens();
        BkUtils.SetLocalPosX(caption.Node, from);
        return caption.Node.MoveXTo(0, SlideSeconds);
    }

    private void AnimateOut()
    {
        TextField01.Node.MoveXTo(-OffScreen, SlideSeconds).After(FirstCaptionDelay).Ease(Ease.InSine);
        TextField02.Node.MoveXTo(OffScreen, SlideSeconds).After(SecondCaptionDelay).Ease(Ease.InSine);
        _animationFadeTween = Items.AlphaTo(0, 0.5).After(2.6).OnEnd(HideAnimationElements);
    }

    private void HideAnimationElements()
    {
        AnimationItemsHolder.SetActive(false);
        PageContent.SetActive(true);
    }
}
