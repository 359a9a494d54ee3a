using Klavern.Inventory;

namespace Klavern;

/// <summary>
/// The inventory: what the player owns besides money and horses. It changes only when the server says so. Ask with an item made from an offer: items
/// are equal by what they are.
/// </summary>
public sealed class UserInventory
{
    public UserInventory() => ServerCache.OnInventoryUpdate += OnInventoryUpdate;

    /// <summary>The studs with which the player ever had the right to breed; those without a contract can be renewed.</summary>
    public HashSet<string> AcquiredBreedingRights { get; private set; } = [];

    /// <summary>A category without entries has no list.</summary>
    public OrderedDictionary<ItemCategory, List<ItemBin<DisplayableItem>>> Items { get; private set; } = [];

    public List<ItemBin<DisplayableItem>> AllItems => [.. Items.Values.SelectMany(bins => bins)];
    public uint ItemCount => (uint)AllItems.Sum(bin => bin.Count);

    public ItemBin<DisplayableItem>? FindBin(string inventoryId) => FindBin(bin => bin.Id == inventoryId);

    public ItemBin<T>? FindBin<T>(T item) where T : DisplayableItem => FindBin(bin => bin.Type.Equals(item))?.As<T>();

    public bool OwnsItem(DisplayableItem item) => FindBin(item) != null;
    public uint AmountOwned(DisplayableItem item) => FindBin(item)?.Count ?? 0;

    /// <summary>
    /// The breeding rights and how many the player has: 0 for those that he once had and can renew. Contracts for studs that are no longer offered are left
    /// out.
    /// </summary>
    public OrderedDictionary<BreedingContract, uint> GetBreedingContracts(bool includeToBeRenewed)
    {
        var contracts = new OrderedDictionary<BreedingContract, uint>();
        foreach (var bin in BinsOf<BreedingContract>(ItemCategory.BreedingContract))
            if (bin.Type.Horse != null) contracts[bin.Type] = bin.Count;
        if (!includeToBeRenewed) return contracts;
        foreach (string id in AcquiredBreedingRights) contracts.TryAdd(new BreedingContract(id), 0);
        return contracts;
    }

    public List<ItemBin<RejuvenationItem>> GetRejuvenationItems() => BinsOf<RejuvenationItem>(ItemCategory.RejuvenationItem);
    public List<ItemBin<ActionPack>> GetActionPacks() => BinsOf<ActionPack>(ItemCategory.ActionPack);

    private List<ItemBin<T>> BinsOf<T>(ItemCategory category) where T : DisplayableItem =>
        [.. Items.GetValueOrDefault(category, []).Select(bin => bin.As<T>())];

    // In each category only the first match counts, even an empty one.
    private ItemBin<DisplayableItem>? FindBin(Predicate<ItemBin<DisplayableItem>> matches) =>
        Items.Values.Select(bins => bins.Find(matches)).FirstOrDefault(bin => bin is { Count: > 0 });

    private void OnInventoryUpdate(Model.Inventory? record)
    {
        if (record == null) return;
        var items = new OrderedDictionary<ItemCategory, List<ItemBin<DisplayableItem>>>();
        foreach (var bin in record.Items.BuildEach("inventory item", BinOf))
        {
            if (!items.TryGetValue(bin.Category, out var bins)) items[bin.Category] = bins = [];
            bins.Add(bin);
            Logger.Debug($"Added {bin.Count} of {bin.Id} to category {bin.Category}");
        }
        (Items, AcquiredBreedingRights) = (items, record.AcquiredBreedingRights ?? []);
    }

    private static ItemBin<DisplayableItem> BinOf(Model.InventoryItem entry) =>
        new(entry.Id, ItemTypeFactory.BuildFromApiJObject(ItemTypeTranslator.FromApi(entry.MyType), entry.Item), entry.Number);
}
