using Klavern.Engine;

namespace Klavern;

/// <summary>What the player can spend, in the head of the store.</summary>
public sealed class StoreBalances : UIComponentBase
{
    private const uint LongestAmount = 1_000_000;

    public Text CashBalance = null!;
    public Text HorseshoesBalance = null!;

    protected override void OnCreate()
    {
        User.Wallet.OnVirtualCurrencyBalanceUpdate += Show;
        Show(User.Wallet.Balances);
    }

    private void Show(VirtualCurrencyBundle balance)
    {
        CashBalance.Value = UIUtils.ToKmbOrNot(balance.Cash, balance.Cash.Value >= LongestAmount);
        HorseshoesBalance.Value = UIUtils.ToKmbOrNot(balance.Horseshoes, balance.Horseshoes.Value >= LongestAmount);
    }
}
