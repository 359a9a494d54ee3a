using Klavern.Engine;

namespace Klavern;

/// <summary>The online home's tooltips: one at a time, until the next click.</summary>
public sealed class OnlineHomeScreenPoppitHelper : Component
{
    public Node InputCatchScrim = null!;
    public Node PromotionInfoPoppit = null!;
    public Node SeasonInfoPoppit = null!;
    public Node TicketInfoPoppit = null!;
    public Node OwnerLevelInfoPoppit = null!;
    public Node VsPointInfoPoppit = null!;
    public Node YourVsPointInfoPoppit = null!;

    private Node? _shownPoppit;

    protected override void OnCreate()
    {
        Node[] hidden =
            [InputCatchScrim, PromotionInfoPoppit, SeasonInfoPoppit, TicketInfoPoppit, OwnerLevelInfoPoppit, VsPointInfoPoppit, YourVsPointInfoPoppit];
        foreach (var node in hidden) node.SetActive(false);
    }

    public void ShowPromotionInfo() => ShowPoppit(PromotionInfoPoppit);
    public void ShowSeasonInfo() => ShowPoppit(SeasonInfoPoppit);
    public void ShowTicketInfo() => ShowPoppit(TicketInfoPoppit);
    public void ShowOwnerLevelInfo() => ShowPoppit(OwnerLevelInfoPoppit);
    public void ShowVsPointInfo() => ShowPoppit(VsPointInfoPoppit);
    public void ShowYourVsPointInfo() => ShowPoppit(YourVsPointInfoPoppit);

    public void OnBackingTapped()
    {
        if (_shownPoppit == null) return;
        AudioManager.Instance?.PlayTickSound();
        _shownPoppit.KillTweens();
        _shownPoppit.ScaleTo(0, 0.25).OnEnd(HidePoppit);
    }

    private void ShowPoppit(Node poppit)
    {
        HidePoppit();
        AudioManager.Instance?.PlayPopSound();
        InputCatchScrim.SetActive(true);
        BkUtils.SetLocalScale(poppit, 1);
        poppit.SetActive(true);
        BkUtils.PunchScale(poppit);
        _shownPoppit = poppit;
    }

    private void HidePoppit()
    {
        _shownPoppit?.KillTweens();
        _shownPoppit?.SetActive(false);
        _shownPoppit = null;
        InputCatchScrim.SetActive(false);
    }
}
