using Klavern.Engine;
using Klavern.Model;

namespace Klavern;

/// <summary>The way to an award that the player has earned already, above the offers to buy one.</summary>
public sealed class UncollectedRow : Component
{
    public ItemIconDisplay AwardIcon = null!;
    public Text AwardName = null!;

    private Uncollected? _award;

    /// <summary>Shows the row, or hides it when there is nothing to collect.</summary>
    public void Show(Uncollected? award)
    {
        _award = award;
        Node.SetActive(award != null);
        if (award == null) return;
        var display = ItemDisplayWrapper.Of(award.Award);
        AwardIcon.SetIcon(display.ImagePath);
        // Points are worth what they count; of anything else there is one.
        AwardName.Value = award.Award.Type == AwardTypes.ActionPack
            ? BkLoc.T("ownedActionPack", new BkLocHash("countDisplay", (display.ItemCount ?? 0).ToDigits())) : display.Caption;
    }

    public void OnTapped() => _award?.Open();
}
