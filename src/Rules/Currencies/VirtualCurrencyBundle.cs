using System.Globalization;
using System.Text.Json.Serialization;

namespace Klavern;

/// <summary>
/// An amount of every currency: a price, a purse, a balance. Bundles never change, so they may be shared;
/// two bundles are equal only when they are the same object.
/// </summary>
[JsonConverter(typeof(VirtualCurrencyBundleConverter))]
public sealed class VirtualCurrencyBundle(uint horseshoes, uint cash, uint actions, uint versusPoints)
{
    public VirtualCurrencyBundle() : this(0, 0, 0, 0) { }

    public VirtualCurrencyBundle(Cash cash) : this(0, cash.Value, 0, 0) { }
    public VirtualCurrencyBundle(Horseshoes horseshoes) : this(horseshoes.Value, 0, 0, 0) { }
    public VirtualCurrencyBundle(Actions actions) : this(0, 0, actions.Value, 0) { }
    public VirtualCurrencyBundle(VersusPoints versusPoints) : this(0, 0, 0, versusPoints.Value) { }

    public VirtualCurrencyBundle(VirtualCurrencyBundle other) : this(other.Horseshoes, other.Cash, other.Actions, other.VersusPoints) { }

    public Cash Cash { get; } = cash;
    public Horseshoes Horseshoes { get; } = horseshoes;
    public Actions Actions { get; } = actions;
    public VersusPoints VersusPoints { get; } = versusPoints;

    public static implicit operator VirtualCurrencyBundleAward(VirtualCurrencyBundle bundle) => new()
    {
        Horseshoes = bundle.Horseshoes,
        Cash = bundle.Cash,
        Actions = bundle.Actions,
        VersusPoints = bundle.VersusPoints,
        Count = 1,
    };

    /// <summary>The amounts of one award; how often it is given is for the caller to apply.</summary>
    public static implicit operator VirtualCurrencyBundle(VirtualCurrencyBundleAward award) =>
        new(award.Horseshoes, award.Cash, award.Actions, award.VersusPoints);

    /// <summary>Each amount stops at the most that it can hold.</summary>
    public static VirtualCurrencyBundle operator +(VirtualCurrencyBundle x, VirtualCurrencyBundle y) =>
        Combine(x, y, (a, b) => a + b);

    /// <summary>Each amount stops at 0.</summary>
    public static VirtualCurrencyBundle operator -(VirtualCurrencyBundle x, VirtualCurrencyBundle y) =>
        Combine(x, y, (a, b) => a - b);

    /// <summary>Rounds each amount to a whole number, an exact half to the even one.</summary>
    public static VirtualCurrencyBundle operator *(VirtualCurrencyBundle bundle, double factor) =>
        Combine(bundle, bundle, (amount, _) => Math.Round(amount * factor, MidpointRounding.ToEven));

    /// <summary>The currency with the largest amount; of equal ones the first in the order below.</summary>
    public VirtualCurrency GetPrimaryCurrency() =>
        new VirtualCurrency[] { Horseshoes, Cash, Actions, VersusPoints }.MaxBy(currency => currency.Value)!;

    public override string ToString() => string.Create(
        CultureInfo.CurrentCulture,
        $"HS: {Horseshoes.Value:N0} / Cash: {Cash.Value:N0} / VS: {VersusPoints.Value:N0} / Actions: {Actions.Value:N0}");

    private static VirtualCurrencyBundle Combine(VirtualCurrencyBundle x, VirtualCurrencyBundle y, Func<double, double, double> combine)
    {
        return new(
            Amount(x.Horseshoes, y.Horseshoes),
            Amount(x.Cash, y.Cash),
            Amount(x.Actions, y.Actions),
            Amount(x.VersusPoints, y.VersusPoints));

        uint Amount(uint a, uint b) => (uint)Math.Clamp(combine(a, b), uint.MinValue, uint.MaxValue);
    }
}
