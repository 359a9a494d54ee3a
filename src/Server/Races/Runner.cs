using System.Globalization;
using Klavern.Model;

namespace Klavern.Server;

/// <summary>One horse of a field with the odds that the board shows for it.</summary>
public sealed record Runner(string Key, RegistrationData Entry, string Odds, bool IsPlayer)
{
    public Horse Horse => Entry.Horse;

    public double Chance { get; } = ChanceOf(Odds);

    /// <summary>The chance that odds stand for: "8-1" is one win in nine races.</summary>
    public static double ChanceOf(string odds)
    {
        string[] parts = odds.Split('-');
        double against = double.Parse(parts[0], CultureInfo.InvariantCulture), on = double.Parse(parts[1], CultureInfo.InvariantCulture);
        return on / (against + on);
    }
}
