using System.Text.Json;
using Klavern.Engine;
using Klavern.Model;
using Klavern.Server;

namespace Klavern;

/// <summary>The pilot's check that the game has the balances that the server has saved.</summary>
internal sealed class WalletPilotAid : PilotAid
{
    public override Dictionary<string, Func<string, string?>> Checks => new() { ["balances"] = _ => CompareBalances() };

    /// <summary>Null when all balances agree. Action points are left out: the game counts those that have come due before the server hears of them.</summary>
    private static string? CompareBalances()
    {
        var saved = Directory.EnumerateFiles(DataFolder.PathOf("server", "players"), "*.json")
            .Select(file => JsonSerializer.Deserialize<PlayerDocument>(File.ReadAllBytes(file))!)
            .FirstOrDefault(player => player.IdentityId == AWSManager.Instance.GetCognitoId());
        if (saved == null) return "the server has not saved this player";
        var game = JsonSerializer.Deserialize<GameState>(saved.Hunks[DataHunkIDs.GameState].Content, KlavernJson.Options)!;
        var wallet = User.Wallet.Balances;
        var ours = (wallet.Cash.Value, wallet.Horseshoes.Value, wallet.VersusPoints.Value);
        var theirs = (game.CashBalance, game.HorseshoesBalance, game.VersusPointsBalance);
        return ours == theirs ? null : $"cash, horseshoes and versus points are {ours}, but {theirs} on the server";
    }
}
