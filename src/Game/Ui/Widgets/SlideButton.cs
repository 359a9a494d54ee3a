using Klavern.Engine;

namespace Klavern;

/// <summary>The tab of a drawer that slides in and out at a side of the screen; its arrow points where the drawer will go.</summary>
public sealed class SlideButton : Component
{
    public string SlideButtonId = "";

    /// <summary>The drawer; the button's own node when unset.</summary>
    public Node? Target;
    public float OpenLocalX, ClosedLocalX;
    public bool startOpen;
    public double AnimTime = 0.2;
    public Image? Arrow;
    public bool isRightSideButton = true;

    private bool _isOpen;

    private Node Drawer => Target ?? Node;

    protected override void OnCreate()
    {
        BkUtils.SetLocalPosX(Drawer, startOpen ? OpenLocalX : ClosedLocalX);
        _isOpen = startOpen;
        RotateArrow();
    }

    /// <summary>Called by the layout: moves the drawer in or out. A press in mid-slide turns it back.</summary>
    public void Animate()
    {
        if (_isOpen) CloseSlideButton();
        else OpenSlideButton();
        AudioManager.Instance?.PlayTickSound();
    }

    public void OpenSlideButton() => Slide(open: true);
    public void CloseSlideButton() => Slide(open: false);

    private void Slide(bool open)
    {
        _isOpen = open;
        RotateArrow();
        Drawer.KillTweens();
        Drawer.MoveXTo(open ? OpenLocalX : ClosedLocalX, AnimTime).Ease(open ? Ease.OutSine : Ease.InSine);
        if (SlideButtonId == "calendar") User.Game.IsCalendarButtonExtended = open;
        if (SlideButtonId == "breeding") User.Game.IsBreedingButtonExtended = open;
    }

    private void RotateArrow()
    {
        if (Arrow == null) return;
        Arrow.Node.KillTweens();
        Arrow.Node.RotateTo(new(0, 0, _isOpen == isRightSideButton ? 180 : 0), AnimTime).Ease(_isOpen ? Ease.InSine : Ease.OutSine);
    }
}
