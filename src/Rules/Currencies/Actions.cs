namespace Klavern;

/// <summary>Action points, which come back with time and are spent in the stable.</summary>
public sealed record Actions(uint Value = 0) : VirtualCurrency(Value)
{
    public override string Name => "actions";

    public static implicit operator Actions(uint amount) => new(amount);

    public static implicit operator VirtualCurrencyBundle(Actions amount) => new(amount);
}
