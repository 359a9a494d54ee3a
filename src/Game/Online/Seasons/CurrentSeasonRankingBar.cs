using System.Numerics;
using Klavern.Engine;

namespace Klavern;

/// <summary>The ranking bar: all players from the last at the left to the first at the right, with both zones and a marker for the player.</summary>
public sealed class CurrentSeasonRankingBar : UIComponentBase
{
    public UiRect PromotionArea = null!;
    public UiRect DemotionArea = null!;
    public Node Marker = null!;

    /// <summary>Places both zones and the player's marker, each given as a share of the bar.</summary>
    public void InitBar(float promotion, float demotion, float? ranking)
    {
        Size(PromotionArea, promotion);
        Size(DemotionArea, demotion);
        Marker.KillTweens();
        BkUtils.SetLocalScale(Marker, 1);
        Marker.SetActive(ranking != null);
        if (ranking == null) return;
        Marker.Punch(new Vector3(1.1f), 0.5).After(0.5);
        Marker.MoveXTo(Rect.LocalMin.X + Rect.Width * ranking.Value, 1).After(1);
    }

    private void Size(UiRect area, float share)
    {
        area.Node.SetActive(share > 0);
        area.Width = Rect.Width * Math.Max(0, share);
    }
}
