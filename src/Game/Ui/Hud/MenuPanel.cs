using Klavern.Engine;

namespace Klavern;

/// <summary>The HUD's menu: a list that slides in from the side.</summary>
public sealed class MenuPanel : Component
{
    private const double Seconds = 0.33;

    public Node SlidingList = null!;
    public float SlidingListHomeX = 3;
    public float SlidingListOffX = 300;

    protected override void OnFirstFrame() => BkUtils.SetLocalPosX(SlidingList, SlidingListOffX);

    public void ShowPanel()
    {
        SlidingList.KillTweens();
        SlidingList.MoveXTo(SlidingListHomeX, Seconds).Ease(Ease.OutSine);
    }

    public void HidePanel()
    {
        SlidingList.KillTweens();
        SlidingList.MoveXTo(SlidingListOffX, Seconds).Ease(Ease.InSine).OnEnd(DisableScrim);
    }

    private void DisableScrim() => Node.SetActive(false);
}
