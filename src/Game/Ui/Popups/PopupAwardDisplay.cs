/*
 * Carries one award from Open to PopupStart through the screen parameters. Both sides share the
 * key constants and must agree on the types: the amount is read as a uint and the count as a
 * nullable int.
 */
using Klavern.Engine;

namespace Klavern;

/// <summary>A popup with one award, and what it takes to earn it.</summary>
public sealed class PopupAwardDisplay : UIPopupBase
{
    private const string AmountKey = "earnedAtAmount", IconKey = "icon", NameKey = "name", CountKey = "count";

    public Text ItemName = null!;
    public Text EarnedAtAmount = null!;
    public ItemIconDisplay IconDisplay = null!;
    public ItemCountDisplay CountDisplay = null!;

    public static void Open(uint earnedAtAmount, string icon, LocalizationKey name, int? count) => PopupLoader.LoadPopup(
        Popups.PopupAwardDisplay, new ScreenParams { [AmountKey] = earnedAtAmount, [IconKey] = icon, [NameKey] = name, [CountKey] = count });

    protected override void PopupStart()
    {
        var name = GetScreenParam<LocalizationKey>(NameKey);
        // Without a name the label is hidden, so no placeholder text from the layout shows.
        ItemName.Node.SetActive(name != null);
        if (name != null) ItemName.Value = BkLoc.T(name);
        if (HasScreenParam(IconKey)) IconDisplay.SetIcon(GetScreenParam<string>(IconKey));
        CountDisplay.SetCount(GetScreenParam<int?>(CountKey));
        // A missing amount leaves the label untouched.
        if (HasScreenParam(AmountKey)) EarnedAtAmount.Value = GetScreenParam<uint>(AmountKey).ToGrouped();
    }
}
