/*
 * An amount of cash that converts implicitly from a plain number, and into a bundle whose other
 * amounts are 0.
 */
namespace Klavern;

/// <summary>The soft currency.</summary>
public sealed record Cash(uint Value = 0) : VirtualCurrency(Value)
{
    public override string Name => "cash";

    public static implicit operator Cash(uint amount) => new(amount);

    public static implicit operator VirtualCurrencyBundle(Cash amount) => new(amount);
}
