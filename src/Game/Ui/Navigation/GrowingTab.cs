/*
 * Animates a tab between two states whenever the layout reports a change of its toggle. The icon's
 * height and the flexible width run as two separate tweens of the same length, both started in
 * MoveTo. Subclasses hook in through ShowArrows, which runs when the icon's rise ends, and must
 * call the base OnCreate, which finds the toggle.
 */
using Klavern.Engine;

namespace Klavern;

/// <summary>A tab of a bar that widens and lifts its icon while it is the chosen one.</summary>
public abstract class GrowingTab : Component
{
    public Image? Icon;

    [Layout] private float _selectedWidth = 2;
    [Layout] private float _normalWidth = 1;
    [Layout] private float _selectedIconLocalPosY = 30;
    [Layout] private float _normalIconLocalPosY = 0;
    [Layout] private float _transitionTime = 0.2f;
    [Layout] private Ease _easeType = Ease.InOutSine;

    private Toggle _myToggle = null!;
    private LayoutElement? _myLayoutElement;
    private Tween? _widthTween;

    protected bool IsSelected => _myToggle.IsOn;

    protected override void OnCreate()
    {
        _myToggle = Node.GetComponent<Toggle>()!;
        _myLayoutElement = Node.GetComponent<LayoutElement>();
    }

    /// <summary>Called by the layout.</summary>
    public virtual void OnSelectionChanged()
    {
        if (Icon == null || _myLayoutElement == null) return;
        Icon.Node.KillTweens();
        if (IsSelected) OnSelected();
        else OnDeselected();
    }

    private void OnSelected() => MoveTo(_selectedIconLocalPosY, _selectedWidth).OnEnd(ShowArrows);
    private void OnDeselected() => MoveTo(_normalIconLocalPosY, _normalWidth);

    /// <summary>Called once the tab has grown.</summary>
    protected virtual void ShowArrows() { }

    private Tween MoveTo(float iconY, float width)
    {
        // The width tween is not among the icon's, so it is stopped here; the new one starts from
        // the current width, so a change halfway does not jump.
        _widthTween?.Kill();
        _widthTween = BkUtils.TweenNumber(_myLayoutElement!.FlexibleWidth, width, _transitionTime, OnFlexibleWidthChanged);
        return Icon!.Node.MoveYTo(iconY, _transitionTime).Ease(_easeType);
    }

    private void OnFlexibleWidthChanged(double width)
    {
        // The tween may outlast the layout element.
        if (_myLayoutElement is { IsAlive: true }) _myLayoutElement.FlexibleWidth = (float)width;
    }
}
