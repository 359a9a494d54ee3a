namespace Klavern.Server;

/// <summary>Decides the finishing order of a race.</summary>
public static class FinishOrder
{
    /// <summary>
    /// The runners in the order of their arrival. The player's horse wins exactly as often as its odds say, whatever the
    /// field; the others share the rest by theirs.
    /// </summary>
    public static Runner[] Draw(IReadOnlyList<Runner> field, Random random)
    {
        double rivals = field.Where(runner => !runner.IsPlayer).Sum(runner => runner.Chance);
        return [.. field.OrderBy(runner =>
        {
            double weight = runner.IsPlayer ? runner.Chance / (1 - runner.Chance) * rivals : runner.Chance;
            return random.Exponential(1) / weight;
        })];
    }

    /// <summary>Moves the player's horse to a place, counted from 1; whoever was there takes its old one.</summary>
    public static void MovePlayer(Runner[] order, int place)
    {
        int old = Array.FindIndex(order, runner => runner.IsPlayer), wanted = Math.Clamp(place, 1, order.Length) - 1;
        (order[old], order[wanted]) = (order[wanted], order[old]);
    }
}
