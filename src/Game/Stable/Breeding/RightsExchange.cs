using Klavern.Engine;

namespace Klavern;

/// <summary>The currency in which breeding rights are sold and renewed, as the player sees it.</summary>
internal static class RightsExchange
{
    public static Sprite? Icon => IconManager.SpriteFromVirtualCurrencyBundle(Amount(1));
    public static DooberManager.DOOBER_TYPE Doobers => IsInHorseshoes ? DooberManager.DOOBER_TYPE.HORSESHOES : DooberManager.DOOBER_TYPE.VS;

    private static bool IsInHorseshoes => ConfigurationManager.RuntimeConfiguration.TradesRightsInHorseshoes;

    public static VirtualCurrencyBundle Amount(uint amount) => ConfigurationManager.RuntimeConfiguration.InExchangeCurrency(amount);

    public static void ShowBalance(Text balance, params Image[] icons)
    {
        var wallet = User.Wallet.Balances;
        balance.Value = (IsInHorseshoes ? wallet.Horseshoes.Value : wallet.VersusPoints.Value).ToGrouped();
        foreach (var icon in icons) icon.Sprite = Icon;
    }
}
