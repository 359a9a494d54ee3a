using System.Numerics;
using Klavern.Engine;

namespace Klavern;

/// <summary>
/// The one thing that is lit: what the presenter points at, or is about to; else the next work of the horse in view; else the next month, once no horse has
/// any left.
/// </summary>
public sealed partial class RaceHorseScreen
{
    /// <summary>Points at the next month once all horses have done their work in this one.</summary>
    public Node? BouncyArrow;

    private Vector3? _arrowRest;

    /// <summary>What the presenter will point at after her pause. It is lit already, or another button would be for as long.</summary>
    private Node? _announced;

    private void ShowBouncyArrow(bool show)
    {
        LightNextStep();
        if (BouncyArrow == null) return;
        const float way = 10;
        var rest = _arrowRest ??= BouncyArrow.LocalPosition;
        BouncyArrow.KillTweens();
        BouncyArrow.LocalPosition = rest;
        BouncyArrow.SetActive(show);
        BouncyArrow.MoveYTo(rest.Y - way, 0.5).Ease(Ease.Linear).Loop(kind: LoopKind.BackAndForth);
    }

    /// <summary>Whether a horse has work to do. A new stable's only one has no button left after its first race, fit as it may be for training.</summary>
    private bool IsWorkLeft =>
        User.Stable.OrderedHorses.Exists(horse => MonthlyWork.Next(horse) != null) && !(_horsePanes is [{ MyListItem.HasWork: false }]);

    /// <summary>While the month turns nothing is lit: the horses show the new month before the presenter has spoken.</summary>
    private void LightNextStep()
    {
        var pointedAt = TimeAdvanceCover.Active ? TimeAdvanceCover : UIManager.Instance.TutorialLock.Target?.Node ?? _announced;
        bool isMonthNext = pointedAt == null ? !IsWorkLeft : pointedAt == AdvanceTimeButton.Node;
        AdvanceTimeButton.Node.GetComponent<Panel>()!.Style = isMonthNext ? "primary-month" : "next-month";
        foreach (var page in _horsePanes) page.MyListItem?.Light(pointedAt);
    }
}
