namespace Klavern;

/// <summary>An entry of the inventory: the id that requests name, the item, and how many the player has.</summary>
public sealed record ItemBin<T>(string Id, T Type, uint Count) where T : DisplayableItem
{
    public ItemCategory Category => Type.GetItemCategory();
    public LocalizedString Description => Type.GetDescription();

    /// <exception cref="InvalidCastException">The bin holds another kind of item.</exception>
    public ItemBin<TItem> As<TItem>() where TItem : DisplayableItem => new(Id, (TItem)(DisplayableItem)Type, Count);
}
