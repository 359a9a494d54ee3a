using System.Numerics;
using Klavern.Engine;

namespace Klavern;

/// <summary>
/// The tutorial's speech popup. With a scrim the presenter has the player's attention until he clicks her words away; without one
/// she speaks beside the control that the player shall use.
/// </summary>
public class PopupTutorial : UIPopupBase
{
    private const string LinesKey = "list_of_strings", TextKey = "body_text", PlaceKey = "y_offset", AppearKey = "skip_y_move";
    private const float SecondsBetweenLines = 10, StartY = -250, GapToTarget = 16;

    private const double SlideSeconds = 0.3, PulseSeconds = 0.5;

    public AnimatedDialogue Dialoguer = null!;
    public Text BodyText = null!;
    public Text TapAnywhereText = null!;
    public UiRect Frame = null!;
    public Image ContinueArrow = null!;

    private Tween? _arrowPulse, _slide;

    /// <summary>What she points at. Another popup over her ends that, and hides her; afterwards she points again.</summary>
    private UiRect? _pointedAt;

    protected internal override Button? DefaultButton => CloseButton?.GetComponent<Button>();

    /// <param name="typeText">Or the text stands at once.</param>
    /// <param name="appear">Where it belongs, without sliding there.</param>
    public static void Open(string text, bool typeText, bool useScrim, float yOffset, Action? onClose, float scrimAlpha, bool appear)
    {
        var parameters = new ScreenParams
        {
            [PlaceKey] = yOffset,
            [AppearKey] = appear,
            [ScreenParamHelper.USE_SCRIM] = useScrim,
            [ScreenParamHelper.SCRIM_ALPHA] = scrimAlpha,
            [ScreenParamHelper.POPUP_TRANSITION_OPEN] = PopupTransitionTypes.APPEAR,
            [ScreenParamHelper.POPUP_TRANSITION_CLOSE] = PopupTransitionTypes.DISAPPEAR,
        };
        if (typeText) parameters[LinesKey] = new List<string> { text };
        else parameters[TextKey] = text;
        if (onClose != null) parameters[ScreenParamHelper.CLOSE_CALLBACK] = new BkAction(onClose);
        PopupLoader.LoadPopup(Popups.PopupTutorial, parameters);
    }

    /// <summary>The lines are typed one after the other, and the popup slides in from below.</summary>
    public static void Open(List<string> lines, bool useScrim) => PopupLoader.LoadPopup(Popups.PopupTutorial, new ScreenParams
    {
        [LinesKey] = lines,
        [ScreenParamHelper.USE_SCRIM] = useScrim,
        [ScreenParamHelper.POPUP_TRANSITION_OPEN] = PopupTransitionTypes.SLIDE_IN_UP,
        [ScreenParamHelper.POPUP_TRANSITION_CLOSE] = PopupTransitionTypes.SLIDE_OUT_DOWN,
    });

    protected override void PopupStart()
    {
        AudioManager.Instance?.PlayChatMessage();
        if (GetScreenParam<List<string>>(LinesKey) is { } lines) Dialoguer.InitAndBegin(lines, SecondsBetweenLines);
        else if (GetScreenParam<string>(TextKey) is { } text) BodyText.Value = text;

        if (HasScreenParam(ScreenParamHelper.USE_SCRIM)) ShowHints(GetScreenParam<bool>(ScreenParamHelper.USE_SCRIM));
        else ContinueArrow.Node.SetActive(false);
        PlaceFrame(BesideTarget(GetScreenParam<float>(PlaceKey)));
    }

    protected override void OnEnabled()
    {
        if (_pointedAt is { Node.IsAlive: true } target) UIManager.Instance.LockRectTransform(target, showArrows: true);
    }

    /// <summary>Makes way for what the player unfolds in the HUD, which lies below the popups.</summary>
    protected override void OnFrame()
    {
        base.OnFrame();
        _pointedAt = UIManager.Instance.TutorialLock.Target ?? _pointedAt;
        Node.GetComponent<CanvasGroup>()!.Alpha = UIManager.Instance.GetHudScript() is { IsUnfolded: true } ? 0 : 1;
    }

    protected override void OnPopupDestroyed() => _slide?.Kill();

    /// <summary>Bound to the close button, which covers the whole screen.</summary>
    public void OnScreenTapped()
    {
        if (Dialoguer.IsDialogueComplete)
        {
            _arrowPulse?.Kill();
            ClosePopup();
            return;
        }
        AudioManager.Instance?.PlayButtonSound();
        Dialoguer.HandlePrintNextClicked();
    }

    /// <summary>Shows or hides what invites to tap, and the button that takes the tap. Without it a touch reaches whatever lies below the speech.</summary>
    private void ShowHints(bool areShown)
    {
        TapAnywhereText.Node.SetActive(areShown);
        CloseButton?.SetActive(areShown);
        ContinueArrow.Node.SetActive(areShown);
        if (areShown) _arrowPulse = ContinueArrow.AlphaTo(0.25f, PulseSeconds).Loop(kind: LoopKind.BackAndForth);
    }

    /// <summary>Moves the presenter's frame so that it does not hide the control that she speaks of.</summary>
    private float BesideTarget(float top)
    {
        if (UIManager.Instance.TutorialLock.Target is not { } target) return top;
        float above = target.WorldCenter.Y + target.Height / 2, below = target.WorldCenter.Y - target.Height / 2;
        bool covers = top > below && top - Frame.Height < above;
        if (!covers) return top;
        return target.WorldCenter.Y > 0 ? below - GapToTarget : above + GapToTarget + Frame.Height;
    }

    private void PlaceFrame(float yOffset)
    {
        var look = Frame.Node.GetComponent<CanvasGroup>()!; // unseen until it has its place
        if (GetScreenParam<bool>(AppearKey))
        {
            look.Alpha = 1;
            Frame.AnchoredPosition = new Vector2(0, yOffset);
            BkUtils.PunchScale(Frame.Node);
            return;
        }
        Frame.AnchoredPosition = new Vector2(0, StartY);
        look.AlphaTo(1, SlideSeconds); // she rises over the screen's contents, and has hardly begun to speak
        _slide = BkUtils.DoLocalMoveYRectTransform(Frame, StartY, yOffset, SlideSeconds);
    }
}
