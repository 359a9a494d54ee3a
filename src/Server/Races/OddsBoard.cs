namespace Klavern.Server;

/// <summary>
/// A board of odds that adds up to one: only then can every horse win as often as its odds say. The player's odds are fixed, so the rivals share what
/// they leave.
/// </summary>
internal static class OddsBoard
{
    private const int LeastLead = -400, MostLead = 600, NearEnough = 4;

    /// <summary>How many points of rating the rivals must be ahead, so that all odds add up to one.</summary>
    /// <param name="rivalsAt">Their odds for a lead.</param>
    public static int LeadOfRivals(string playersOdds, Func<int, IEnumerable<string>> rivalsAt)
    {
        double left = 1 - Runner.ChanceOf(playersOdds);
        int below = LeastLead, above = MostLead;
        while (above - below > NearEnough)
        {
            int lead = (below + above) / 2;
            if (rivalsAt(lead).Sum(Runner.ChanceOf) < left) below = lead;
            else above = lead;
        }
        return (below + above) / 2;
    }
}
