using Klavern.Model;

namespace Klavern.Server;

/// <summary>The player's balances.</summary>
internal static class Wallet
{
    public static VirtualCurrencyBundle BalanceOf(GameState game) =>
        new(game.HorseshoesBalance, game.CashBalance, game.ActionsBalance, game.VersusPointsBalance);

    public static bool Covers(GameState game, VirtualCurrencyBundle price) =>
        game.CashBalance >= price.Cash.Value && game.HorseshoesBalance >= price.Horseshoes.Value
        && game.ActionsBalance >= price.Actions.Value && game.VersusPointsBalance >= price.VersusPoints.Value;

    public static void Charge(GameState game, VirtualCurrencyBundle price)
    {
        if (!Covers(game, price)) throw new Refusal(PurchaseErrorMessages.CouldNotAfford);
        Set(game, BalanceOf(game) - price);
    }

    /// <summary>Amounts beyond what a balance can hold are lost.</summary>
    public static void Credit(GameState game, VirtualCurrencyBundle amount) => Set(game, BalanceOf(game) + amount);

    public static void Credit(GameState game, uint cash) => Credit(game, new VirtualCurrencyBundle(0, cash, 0, 0));

    private static void Set(GameState game, VirtualCurrencyBundle balance) =>
        (game.CashBalance, game.HorseshoesBalance, game.ActionsBalance, game.VersusPointsBalance) =
        (balance.Cash.Value, balance.Horseshoes.Value, balance.Actions.Value, balance.VersusPoints.Value);
}
