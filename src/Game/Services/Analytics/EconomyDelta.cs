/*
 * Gathers the signed amounts of one event, gains above zero and spending below. The other
 * overloads of Add end in the one for EconomyWrapper, which merges entries by name. That one only
 * hides the list's own Add, so AddRange or a call through a List variable would bypass the
 * merging.
 */
using Klavern.PublisherSdk;

namespace Klavern;

/// <summary>What a player spent and gained in one action. Each name stands in it once, as the publisher demands.</summary>
public sealed class EconomyDelta : List<EconomyWrapper>
{
    public const string SOFT_CURRENCY = "cash", HARD_CURRENCY = "horseshoes", ACTIONS = "energy";

    public new void Add(EconomyWrapper entry)
    {
        // A zero never starts an entry, but two amounts that cancel out leave one at zero.
        if (entry.Amount == 0) return;
        int known = FindIndex(other => other.CurrencyName == entry.CurrencyName);
        if (known < 0) base.Add(entry);
        else this[known] = this[known] with { Amount = this[known].Amount + entry.Amount };
    }

    public void Add(string itemName, long amount) => Add(EconomyWrapper.CreateItem(itemName, amount));

    public void Add(VirtualCurrency? gain) => Add(gain, sign: 1);

    public void Add(VirtualCurrencyBundle? bundle, bool isPrice)
    {
        if (bundle == null) return;
        // A price of 200 cash is entered as -200; currencies that are absent or zero drop out.
        foreach (var amount in (VirtualCurrency[])[bundle.Horseshoes, bundle.Cash, bundle.Actions, bundle.VersusPoints]) Add(amount, isPrice ? -1 : 1);
    }

    public void Add(IEnumerable<Award?> awards)
    {
        foreach (var award in awards.OfType<Award>())
        {
            if (award is VirtualCurrencyBundleAward money) Add(money, isPrice: false);
            else Add(ItemNameTranslator.Translate(award), award.Count);
        }
    }

    public void Add(IEnumerable<AwardEnvelope> envelopes) => Add(envelopes.Select(envelope => envelope.Award));

    private void Add(VirtualCurrency? currency, long sign)
    {
        // Null counts as 0, falls to the last arm and is then discarded as a zero entry.
        long amount = sign * (currency?.Value ?? 0);
        Add(currency switch
        {
            Horseshoes => EconomyWrapper.CreateHardCurrency(HARD_CURRENCY, amount),
            VersusPoints => EconomyWrapper.CreateHardCurrency("VERSUS_POINTS", amount),
            Actions => EconomyWrapper.CreateItem(ACTIONS, amount),
            _ => EconomyWrapper.CreateSoftCurrency(SOFT_CURRENCY, amount),
        });
    }
}
