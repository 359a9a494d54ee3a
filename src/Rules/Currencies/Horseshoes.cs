/*
 * An amount of horseshoes that can stand wherever a bundle is expected, the other three amounts
 * being 0.
 */
namespace Klavern;

/// <summary>The hard currency.</summary>
public sealed record Horseshoes(uint Value = 0) : VirtualCurrency(Value)
{
    public override string Name => "horseshoes";

    public static implicit operator Horseshoes(uint amount) => new(amount);

    /// <summary>
    /// C# chains no two user-defined conversions, so a plain number must become Horseshoes
    /// explicitly before it can become a bundle.
    /// </summary>
    public static implicit operator VirtualCurrencyBundle(Horseshoes amount) => new(amount);
}
