using Klavern.Engine;

namespace Klavern;

/// <summary>The list of split times: who led at each post, and when.</summary>
public sealed class PostRaceSplitContainer : UIComponentBase
{
    public Template TemplateRow = null!;

    public void SetData(int furlongs, List<Split> splits)
    {
        foreach (var split in splits)
        {
            float fraction = BkUtils.MapRange((float)split.Furlong / furlongs, 0, 1, 0.5f, 1);
            var row = TemplateRow.Instantiate<PostRaceSplitTimeRow>(Node);
            row.SetData(split.Fraction, split.HorseName, UIUtils.GetRaceTimeString((float)split.TimePassed), fraction);
        }
    }
}
