using Klavern.Configuration;

namespace Klavern;

/// <summary>Purse and fee of an online race as they count for one horse, by its fine grade letter.</summary>
public static class OnlineStakes
{
    public static VirtualCurrencyBundle GetPurse(VirtualCurrencyBundle purse, string gradeLetter, RaceTuningConfiguration tuning)
    {
        double modifier = tuning.GetPurseModifier(gradeLetter);
        return new(Scale(purse.Horseshoes, modifier), Scale(purse.Cash, modifier), Scale(purse.Actions, modifier), Scale(purse.VersusPoints, modifier));
    }

    /// <summary>Action points cost every horse the same.</summary>
    public static VirtualCurrencyBundle GetEntryFee(VirtualCurrencyBundle fee, string gradeLetter, RaceTuningConfiguration tuning)
    {
        double modifier = tuning.GetEntryFeeModifier(gradeLetter);
        return new(Scale(fee.Horseshoes, modifier), Scale(fee.Cash, modifier), fee.Actions, Scale(fee.VersusPoints, modifier));
    }

    private static uint Scale(uint amount, double modifier) => (uint)Math.Clamp(amount * modifier, uint.MinValue, uint.MaxValue);
}
