using Klavern.Engine;

namespace Klavern;

/// <summary>The badge with an item's count; hidden for none.</summary>
public sealed class ItemCountDisplay : UIComponentBase
{
    public Text CountText = null!;

    public void SetCount(int? count)
    {
        bool isShown = count is not (null or 0);
        Node.SetActive(isShown);
        CountText.Node.SetActive(isShown);
        if (isShown) CountText.Value = "x" + count?.ToGrouped();
    }
}
