using Klavern.Engine;

namespace Klavern;

/// <summary>One day of a daily bonus.</summary>
public sealed class DailyBonusDisplayController : UIComponentBase
{
    /// <summary>Holds everything that shows of the day, which keeps its place when this is hidden.</summary>
    public Node Face = null!;
    public Node ClaimedItemContainer = null!;
    public Node TodayFrame = null!;
    public ItemIconDisplay ItemIconDisplay = null!;
    public ItemCountDisplay ItemCountDisplay = null!;
    public Text DayText = null!;

    public void SetData(Gift gift, int day)
    {
        DayText.Value = BkLoc.T("dayNum", new BkLocHash("number", day.ToDigits()));
        ItemIconDisplay.SetIcon(gift.SpritePath);
        ItemCountDisplay.SetCount(gift.Count);
    }

    public void MarkAsClaimed() => ClaimedItemContainer.SetActive(true);

    public void MarkAsToday()
    {
        MarkAsClaimed();
        TodayFrame.SetActive(true);
    }
}
