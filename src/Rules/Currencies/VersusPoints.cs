/*
 * An amount of versus points; its name "vp" is also the key under which a bundle's JSON stores it.
 */
namespace Klavern;

/// <summary>Points of online play.</summary>
public sealed record VersusPoints(uint Value = 0) : VirtualCurrency(Value)
{
    public override string Name => "vp";

    public static implicit operator VersusPoints(uint amount) => new(amount);

    public static implicit operator VirtualCurrencyBundle(VersusPoints amount) => new(amount);
}
