using Klavern.Engine;

namespace Klavern;

/// <summary>The gallery's page of the jockey panels, with three riders of the roster. Only the first knows the player's horses.</summary>
internal sealed class JockeySheet : Component
{
    private const double TrainingSeconds = 5;

    public JockeyRowComponent First = null!, Second = null!;
    public JockeyStrategyComponent Third = null!;
    public JockeyAttributeBar Vision = null!;

    private readonly ClampedAttribute _vision = new(1, 0, 3);
    private JockeyRowBase _selected = null!;

    private JockeyRowBase[] Rows => [First, Second, Third];

    protected override void OnFirstFrame()
    {
        foreach (var (row, id) in Rows.Zip(JockeyRoster.Ids))
        {
            var jockey = JockeyInfoManager.GetJockeyById(id)!;
            row.SetData(jockey, JockeyPortrait.HeadOf(jockey));
        }
        foreach (var (horse, level) in User.Stable.OrderedHorses.Zip([7, 10, 3, 5])) First.MyJockey.Bonds[horse] = level;
        First.RefreshData();
        Select(First);
        Vision.Init(_vision);
        JockeyRowComponent.OnClicked += Select;
        JockeyStrategyComponent.OnClicked += Select;
    }

    public void ShowBonds() => JockeyBondsPanel.Open(_selected.MyJockey);

    public void Train()
    {
        _vision.ClampedAddition(1);
        Vision.ImproveAttribute(TrainingSeconds);
    }

    public void Close() => Gallery.Replace(null);

    private void Select(JockeyRowBase selected)
    {
        _selected = selected;
        foreach (var row in Rows) row.SetState(row == selected);
    }
}
