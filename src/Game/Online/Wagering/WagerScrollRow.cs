using Klavern.Engine;

namespace Klavern;

/// <summary>The row of a type or an amount to choose for a bet.</summary>
public sealed class WagerScrollRow : Component
{
    public static BkEvent<WagerTypes> OnWagerTypeTapped = new();
    public static BkEvent<double> OnWagerAmountTapped = new();

    public Text Label = null!;

    private WagerTypes? _type;
    private double _amount;

    public static LocalizedString NameOf(WagerTypes type) => BkLoc.T("wager_" + type);

    public void SetData(WagerTypes type) => (_type, Label.Value) = (type, NameOf(type));

    public void SetData(double amount) => (_type, _amount, Label.Value) = (null, amount, UIUtils.ToKMB(amount));

    /// <summary>Called by the layout.</summary>
    public void OnTapped()
    {
        if (_type is { } type) OnWagerTypeTapped.RaiseFrom(this, type);
        else OnWagerAmountTapped.RaiseFrom(this, _amount);
    }
}
