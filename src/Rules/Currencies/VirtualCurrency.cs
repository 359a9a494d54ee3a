using System.Globalization;

namespace Klavern;

/// <summary>A fixed amount of one currency. Currencies of different kinds are never equal.</summary>
public abstract record VirtualCurrency(uint Value)
{
    public abstract string Name { get; }

    public static implicit operator uint(VirtualCurrency currency) => currency.Value;

    /// <summary>Keeps the bits: an amount beyond the signed range becomes negative.</summary>
    public static explicit operator int(VirtualCurrency currency) => unchecked((int)currency.Value);

    public bool Equals(uint amount) => Value == amount;

    public sealed override string ToString() => Value.ToString(CultureInfo.InvariantCulture);

    /// <summary>For display, in the form of the device's culture.</summary>
    public string ToString(string format) => Value.ToString(format, CultureInfo.CurrentCulture);
}
