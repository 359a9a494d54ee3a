namespace Klavern.PublisherSdk;

/// <summary>One gain of a currency or an item; a cost has a negative amount.</summary>
public sealed record EconomyWrapper(string CurrencyName, long Amount, EconomyWrapper.CurrencyType Kind)
{
    public enum CurrencyType { Hard, Soft, Item }

    public static EconomyWrapper CreateHardCurrency(string name, long amount) => new(name, amount, CurrencyType.Hard);
    public static EconomyWrapper CreateSoftCurrency(string name, long amount) => new(name, amount, CurrencyType.Soft);
    public static EconomyWrapper CreateItem(string name, long amount) => new(name, amount, CurrencyType.Item);

    /// <summary>The amounts by name, as a record's "economy_delta"; none without a list.</summary>
    public static Dictionary<string, long>? ToNewTransactionDict(IEnumerable<EconomyWrapper>? entries) =>
        entries?.GroupBy(entry => entry.CurrencyName).ToDictionary(entry => entry.Key, entry => entry.Sum(amount => amount.Amount));
}

/// <summary>Amounts of items, collected for a record's custom data.</summary>
public sealed class EconomyItemWrapper
{
    private Dictionary<string, string?>? _items;

    public void AddItem(string name, long amount) => (_items ??= [])[name] = VtUtils.ToText(amount);
    public string ToJsonString() => VtJson.Write(_items);
}
