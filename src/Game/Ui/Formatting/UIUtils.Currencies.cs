namespace Klavern;

public static partial class UIUtils
{
    /// <summary>A price or purse in one currency, as its bare number. Versus points count only when nothing else is there.</summary>
    public static string VirtualCurrencyAmount(VirtualCurrencyBundle? bundle, bool useKmb = false)
    {
        if (bundle == null) return "???";
        VirtualCurrency[] amounts = [.. new VirtualCurrency[] { bundle.Cash, bundle.Horseshoes, bundle.Actions }.Where(amount => amount.Value != 0)];
        switch (amounts)
        {
            case [Actions actions]: return ToKmbOrNot(actions, useKmb: false);
            case [var amount]: return ToKmbOrNot(amount, useKmb);
            case []: return bundle.VersusPoints.Value != 0 ? ToKmbOrNot(bundle.VersusPoints, useKmb) : BkLoc.T("FREE");
            default:
                Logger.Error("Tried to get a single string for a bundle that had more than one item.");
                return "???";
        }
    }

    /// <summary>Amounts with the names of their currencies; only cash and horseshoes appear together.</summary>
    public static string VirtualCurrencyString(VirtualCurrencyBundle bundle, bool toKmb = false)
    {
        var named = new (VirtualCurrency Amount, string Key)[]
            { (bundle.Cash, "cash"), (bundle.Horseshoes, "horseshoes"), (bundle.Actions, "actionslabel"), (bundle.VersusPoints, "versuspoints") }
            .Where(entry => entry.Amount.Value != 0).ToList();
        int count = bundle.Cash.Value != 0 && bundle.Horseshoes.Value != 0 ? 2 : 1;
        return Listed(named.Take(count).Select(entry => WithName(ToKmbOrNot(entry.Amount, toKmb), entry.Key)));

        static string WithName(string amount, string key) =>
            BkLoc.T("virtualcurrencystring", new BkLocHash("amount", amount, "currency", BkLoc.Spoken(key, new BkLocHash("amount", amount))));
    }

    /// <summary>The key of the text that names the bundle's currency.</summary>
    public static LocalizationKey VirtualCurrencyTypeKey(VirtualCurrencyBundle bundle) => bundle switch
    {
        { VersusPoints.Value: not 0 } => "versuspoints",
        { Cash.Value: not 0, Horseshoes.Value: not 0 } => "cashplushorseshoes",
        { Cash.Value: not 0 } => "cash",
        { Horseshoes.Value: not 0 } => "horseshoes",
        { Actions.Value: not 0 } => "actionslabel",
        _ => "",
    };

    public static string ToKmbOrNot(VirtualCurrency amount, bool useKmb) => useKmb ? ToKMB(amount) : amount.Value.ToGrouped();

    public static string ToKMB(VirtualCurrency amount) => ToKMB((decimal)amount.Value);
    public static string ToKMB(int number) => ToKMB((decimal)number);
    public static string ToKMB(uint number) => ToKMB((decimal)number);
    public static string ToKMB(double number) => ToKMB((decimal)number);

    /// <summary>
    /// Shortens a large number: 1.5K, 2.35M, 1.235B, with the letters alike in every language. The threshold is tested before rounding, so 999,999
    /// reads 1000K.
    /// </summary>
    public static string ToKMB(decimal number) => number.ToString(number switch
    {
        > 999_999_999 => "0,,,.###B",
        > 999_999 => "0,,.##M",
        > 999 => "0,.#K",
        _ => "G",
    }, BkLoc.Culture);
}
