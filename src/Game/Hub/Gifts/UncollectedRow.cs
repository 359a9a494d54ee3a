using Klavern.Engine;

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
        AwardName.Value = display.Caption;
    }

    public void OnTapped() => _award?.Open();
}
