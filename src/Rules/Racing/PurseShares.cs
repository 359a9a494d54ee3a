namespace Klavern;

/// <summary>How a purse is divided: the first four horses are paid.</summary>
public static class PurseShares
{
    private static readonly double[] Shares = [0.60, 0.20, 0.12, 0.08];

    public static int PaidPlaces => Shares.Length;

    /// <param name="place">From 1.</param>
    public static VirtualCurrencyBundle Of(VirtualCurrencyBundle purse, int place)
    {
        if (place > PaidPlaces) return new VirtualCurrencyBundle();
        return new VirtualCurrencyBundle(Part(purse.Horseshoes), Part(purse.Cash), Part(purse.Actions), Part(purse.VersusPoints));
        uint Part(VirtualCurrency amount) => (uint)Math.Floor(amount.Value * Shares[place - 1] + 1e-9);
    }
}
