using Klavern.Engine;

namespace Klavern;

/// <summary>A horse's tab, which grows while it is the chosen one.</summary>
public sealed class HorsePagerToggle : Component
{
    public GradeIcon GradeIcon = null!;
    public Text ButtonLabel = null!;
    public Image Icon = null!;

    [Layout] private float _selectedWidth = 2;
    [Layout] private float _normalWidth = 1;
    [Layout] private float _selectedIconLocalPosY = 30;
    [Layout] private float _normalIconLocalPosY = 0;
    [Layout] private float _transitionTime = 0.2f;
    [Layout] private Ease _easeType = Ease.InOutSine;

    private LayoutElement _myLayoutElement = null!;
    private Toggle _myToggle = null!;

    protected override void OnCreate()
    {
        _myLayoutElement = Node.GetOrAddComponent<LayoutElement>();
        _myToggle = Node.GetComponent<Toggle>()!;
    }

    protected override void OnFirstFrame() => OnSelectionChanged();

    public void SetData(Horse horse)
    {
        GradeIcon.SetGrade(horse.LetterGrade);
        ButtonLabel.Value = horse.Name;
    }

    public void OnSelectionChanged()
    {
        if (_myToggle.IsOn) OnSelected();
        else OnDeselected();
    }

    public void OnSelected() => MoveTo(_selectedIconLocalPosY, _selectedWidth);
    public void OnDeselected() => MoveTo(_normalIconLocalPosY, _normalWidth);

    private void MoveTo(float iconY, float width)
    {
        Icon.Node.KillTweens();
        Node.KillTweens();
        Icon.Node.MoveYTo(iconY, _transitionTime).Ease(_easeType);
        Tweens.Start(Node, _transitionTime, () =>
        {
            float from = _myLayoutElement.FlexibleWidth;
            return t => _myLayoutElement.FlexibleWidth = from + (width - from) * t;
        }).Ease(_easeType);
    }
}
