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

    /// <summary>
    /// The only way to take anything from a balance. While all action points were there their clock stood still: it starts anew with the first that
    /// is spent, else hours of points would come back at once.
    /// </summary>
    public static void Charge(Turn turn, VirtualCurrencyBundle price)
    {
        GameState game = turn.Player.Game;
        if (!Covers(game, price)) throw new Refusal(PurchaseErrorMessages.CouldNotAfford);
        if (price.Actions.Value > 0 && game.ActionsBalance >= turn.Rules.Runtime.ActionsCap) game.LastDripTime = turn.Now;
        Set(game, BalanceOf(game) - price);
    }

    /// <summary>Amounts beyond what a balance can hold are lost.</summary>
    public static void Credit(GameState game, VirtualCurrencyBundle amount) => Set(game, BalanceOf(game) + amount);

    public static void Credit(GameState game, uint cash) => Credit(game, new VirtualCurrencyBundle(0, cash, 0, 0));

    private static void Set(GameState game, VirtualCurrencyBundle balance) =>
        (game.CashBalance, game.HorseshoesBalance, game.ActionsBalance, game.VersusPointsBalance) =
        (balance.Cash.Value, balance.Horseshoes.Value, balance.Actions.Value, balance.VersusPoints.Value);
}
