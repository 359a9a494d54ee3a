using Klavern.Engine;

namespace Klavern;

/// <summary>The row of a placed bet, with the button that takes it back.</summary>
public sealed class CurrentWagerRow : Component
{
    public Text Cost = null!;
    public Text Description = null!;

    private Wager _wager = null!;

    public void SetData(Wager wager)
    {
        _wager = wager;
        Cost.Value = UIUtils.ToKMB(wager.TotalWagerCost);
        Description.Value = BkLoc.T("wager-placed", new BkLocHash(
            "type", WagerScrollRow.NameOf(wager.WagerType).ToUpper(), "horses", wager.GetCommaListOfHorseIds().Trim()));
    }

    /// <summary>Called by the layout.</summary>
    public void OnCancelTapped()
    {
        WagerManager.Instance.CancelWager(_wager);
        Node.Destroy();
    }
}
