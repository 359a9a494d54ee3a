using Klavern.Engine;

namespace Klavern;

/// <summary>A popup with one award, and what it takes to earn it.</summary>
public sealed class PopupAwardDisplay : UIPopupBase
{
    public Text ItemName = null!;
    public Text EarnedAtAmount = null!;
    public ItemIconDisplay IconDisplay = null!;
    public ItemCountDisplay CountDisplay = null!;

    protected override void PopupStart()
    {
        var name = GetScreenParam<LocalizationKey>("name");
        ItemName.Node.SetActive(name != null);
        if (name != null) ItemName.Value = BkLoc.T(name);
        if (HasScreenParam("icon")) IconDisplay.SetIcon(GetScreenParam<string>("icon"));
        CountDisplay.SetCount(GetScreenParam<int?>("count"));
        if (HasScreenParam("earnedAtAmount")) EarnedAtAmount.Value = GetScreenParam<uint>("earnedAtAmount").ToDigits();
    }
}
