namespace Klavern;

/// <summary>Splits an entry fee into its currencies, and offers what the player is short of.</summary>
public static class EntryFees
{
    extension(VirtualCurrencyBundle fee)
    {
        /// <summary>The parts of the fee other than action points, one currency each.</summary>
        public IEnumerable<VirtualCurrencyBundle> Money
        {
            get
            {
                if (fee.Cash.Value > 0) yield return new(fee.Cash);
                if (fee.Horseshoes.Value > 0) yield return new(fee.Horseshoes);
                if (fee.VersusPoints.Value > 0) yield return new(fee.VersusPoints);
            }
        }
    }

    /// <summary>Opens the store popup for the currency that the wallet lacks for a fee.</summary>
    public static void OfferWhatIsShort(VirtualCurrencyBundle fee)
    {
        if (fee.Money.FirstOrDefault(price => !User.Wallet.HasSufficientFunds(price)) is { } lacking) PopupLoader.LoadInsufficientFundsPopup(lacking);
        else ActionPurchaseInterventionPopup.Open();
    }
}
