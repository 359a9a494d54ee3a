/*
 * Maps a transition type to a call on TransitionManager, after locking the input for screens or
 * for popups. The manager lifts that lock when the transition completes.
 */
namespace Klavern;

/// <summary>Locks the input and starts the transition of a screen or popup.</summary>
public static class TransitionUtils
{
    public static void TransitionScreen(UIScreenBase screen, TransitionTypes type)
    {
        // The lock must come first: an immediate transition completes within the call below and
        // unlocks there, so a later lock would stay on.
        UIManager.Instance.EnableInputLockScreenAndOverlay(true);
        var manager = TransitionManager.Instance;
        switch (type)
        {
            case TransitionTypes.BRING_IN_FROM_RIGHT: manager.BringInFromRight(screen); break;
            case TransitionTypes.BRING_IN_FROM_LEFT: manager.BringInFromLeft(screen); break;
            // APPEAR and any undefined value land here.
            default: manager.BringInImmediate(screen); break;
        }
    }

    public static void TransitionPopup(UIPopupBase popup, PopupTransitionTypes type)
    {
        UIManager.Instance.EnableInputLockPopups(true);
        var manager = TransitionManager.Instance;
        switch (type)
        {
            case PopupTransitionTypes.SCALE_IN: manager.ScaleIn(popup); break;
            case PopupTransitionTypes.SCALE_OUT: manager.ScaleOut(popup); break;
            // Y grows upwards: sliding in downwards starts at 1200 and ends at 0, sliding out
            // downwards goes from 0 to -1200. Only the ways out destroy the popup.
            case PopupTransitionTypes.SLIDE_IN_DOWN: manager.Slide(popup, TransitionManager.SlideDistance, 0, destroyAtEnd: false); break;
            case PopupTransitionTypes.SLIDE_IN_UP: manager.Slide(popup, -TransitionManager.SlideDistance, 0, destroyAtEnd: false); break;
            case PopupTransitionTypes.SLIDE_OUT_DOWN: manager.Slide(popup, 0, -TransitionManager.SlideDistance, destroyAtEnd: true); break;
            case PopupTransitionTypes.SLIDE_OUT_UP: manager.Slide(popup, 0, TransitionManager.SlideDistance, destroyAtEnd: true); break;
            case PopupTransitionTypes.APPEAR: manager.Appear(popup); break;
            default: manager.Disappear(popup); break;
        }
    }
}
