using Klavern.Engine;

namespace Klavern;

public sealed class PostRaceSplitTimeRow : UIComponentBase
{
    public Text DistanceLabel = null!;
    public Text HorseNameLabel = null!;
    public Text TimeLabel = null!;
    public UiRect Bar = null!;
    /// <summary>A finish line across the row. The list goes without it: its last row says where it ends.</summary>
    [Layout] public Node? FinishLineContainer { get; set; }

    /// <param name="fraction">Of the bar's track.</param>
    public void SetData(string distance, string horseName, string time, float fraction)
    {
        FinishLineContainer?.SetActive(false);
        (DistanceLabel.Value, HorseNameLabel.Value, TimeLabel.Value) = (distance, horseName, time);
        Bar.AnchorMax = Bar.AnchorMax with { X = fraction };
    }
}
