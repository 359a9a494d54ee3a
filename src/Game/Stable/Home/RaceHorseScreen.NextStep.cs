using System.Numerics;
using Klavern.Engine;

namespace Klavern;

/// <summary>
/// The one thing that is lit: what the presenter points at, else the next month once all horses have done their work in this one, else the race.
/// </summary>
public sealed partial class RaceHorseScreen
{
    /// <summary>Points at the next month once all horses have done their work in this one.</summary>
    public Node? BouncyArrow;

    private Vector3? _arrowRest;
    private bool _isMonthDone;

    private void ShowBouncyArrow(bool show)
    {
        _isMonthDone = show;
        LightNextStep();
        if (BouncyArrow == null) return;
        const float way = 10;
        var rest = _arrowRest ??= BouncyArrow.LocalPosition;
        BouncyArrow.KillTweens();
        BouncyArrow.LocalPosition = rest;
        BouncyArrow.SetActive(show);
        BouncyArrow.MoveYTo(rest.Y - way, 0.5).Ease(Ease.Linear).Loop(kind: LoopKind.BackAndForth);
    }

    private void LightNextStep()
    {
        var pointedAt = UIManager.Instance.TutorialLock.Target?.Node;
        bool isMonthNext = pointedAt == null ? _isMonthDone : pointedAt == AdvanceTimeButton.Node;
        AdvanceTimeButton.Node.GetComponent<Panel>()!.Style = isMonthNext ? "next-month-lit" : "next-month";
        foreach (var page in _horsePanes) page.MyListItem?.Light(pointedAt);
    }
}
