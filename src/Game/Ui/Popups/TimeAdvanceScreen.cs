/*
 * Covers the screen with a night sky and reloads the current screen behind it. Run fills the image
 * from 0 to 1, and OnFillComplete01 then starts the way back together with the reload. Hide ends
 * the second sweep.
 */
using System.Numerics;
using Klavern.Engine;

namespace Klavern;

/// <summary>A month passes: the night sky sweeps over the screen, which is built anew behind it.</summary>
public sealed class TimeAdvanceScreen : UIPopupBase
{
    private const double SweepSeconds = 0.5;

    public Image NightSky = null!;

    protected override void PopupStart() => Node.SetActive(false);

    public void Run()
    {
        Node.SetActive(true);
        Node.KillTweens();
        Node.LocalPosition = Vector3.Zero;
        Sweep(ImageFill.Clockwise, 0, 1, OnFillComplete01);
    }

    public void Hide()
    {
        Node.CompleteTweens();
        Node.SetActive(false);
    }

    private void OnFillComplete01()
    {
        Sweep(ImageFill.CounterClockwise, 1, 0, Hide);
        // Waits for the fill to reach 1, so that the old screen is covered when it is replaced.
        UIManager.Instance.LoadScreen(UIManager.Instance.CurrentScreen, new ScreenParams { [ScreenParamHelper.KEEP_HISTORY] = "" });
    }

    private void Sweep(ImageFill direction, float from, float to, Action then)
    {
        NightSky.Fill = direction;
        NightSky.FillAmount = from;
        NightSky.FillTo(to, SweepSeconds).Ease(Ease.Linear).OnEnd(then);
    }
}
