using Klavern.Engine;

namespace Klavern;

/// <summary>A tab of a menu bar that grows while it is the chosen one.</summary>
public sealed class MainMenuButtonToggle : Component
{
    public Image? Icon;
    public Node? Arrows;

    [Layout] private float _selectedWidth = 2;
    [Layout] private float _normalWidth = 1;
    [Layout] private float _selectedIconLocalPosY = 30;
    [Layout] private float _normalIconLocalPosY = 0;
    [Layout] private float _transitionTime = 0.2f;
    [Layout] private Ease _easeType = Ease.InOutSine;

    private Toggle _myToggle = null!;
    private LayoutElement? _myLayoutElement;
    private Tween? _widthTween;

    protected override void OnCreate()
    {
        _myToggle = Node.GetComponent<Toggle>()!;
        _myLayoutElement = Node.GetComponent<LayoutElement>();
        Arrows?.SetActive(false);
    }

    public void OnSelectionChanged()
    {
        HideArrows();
        if (Icon == null || _myLayoutElement == null) return;
        Icon.Node.KillTweens();
        if (_myToggle.IsOn) OnSelected();
        else OnDeselected();
    }

    private void OnSelected() => MoveTo(_selectedIconLocalPosY, _selectedWidth).OnEnd(ShowArrows);

    private void OnDeselected() => MoveTo(_normalIconLocalPosY, _normalWidth);

    private Tween MoveTo(float iconY, float width)
    {
        _widthTween?.Kill();
        _widthTween = BkUtils.TweenNumber(_myLayoutElement!.FlexibleWidth, width, _transitionTime, OnFlexibleWidthChanged);
        return Icon!.Node.MoveYTo(iconY, _transitionTime).Ease(_easeType);
    }

    private void OnFlexibleWidthChanged(double width)
    {
        if (_myLayoutElement is { IsAlive: true }) _myLayoutElement.FlexibleWidth = (float)width;
    }

    private void ShowArrows()
    {
        if (Arrows == null || !_myToggle.IsOn) return;
        Arrows.SetActive(true);
        Arrows.Punch(new(0.05f), 0.33).After(0.1);
    }

    private void HideArrows()
    {
        if (Arrows == null) return;
        Arrows.KillTweens();
        BkUtils.SetLocalScale(Arrows, 1);
        Arrows.SetActive(false);
    }
}
