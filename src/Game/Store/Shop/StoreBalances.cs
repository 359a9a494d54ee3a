using Klavern.Engine;

namespace Klavern;

/// <summary>What the player can spend, in the head of the store: the same numbers as in the HUD above it.</summary>
public sealed class StoreBalances : UIComponentBase
{
    public Text CashBalance = null!;
    public Text HorseshoesBalance = null!;

    protected override void OnCreate()
    {
        User.Wallet.OnVirtualCurrencyBalanceUpdate += Show;
        Show(User.Wallet.Balances);
    }

    private void Show(VirtualCurrencyBundle balance)
    {
        CashBalance.Value = UIUtils.ToKmbOrNot(balance.Cash, balance.Cash.Value >= HUD.LongestCash);
        HorseshoesBalance.Value = UIUtils.ToKmbOrNot(balance.Horseshoes, balance.Horseshoes.Value >= HUD.LongestPremium);
    }
}
