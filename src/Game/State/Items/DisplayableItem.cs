namespace Klavern;

/// <summary>
/// Something the player can own. Items are compared by what they are: one made from an offer finds the player's own.
/// </summary>
public abstract class DisplayableItem
{
    public abstract override bool Equals(object? other);
    public abstract override int GetHashCode();

    /// <summary>Names the item in reports, whatever the language.</summary>
    public abstract string GetUnlocalizedID();
    public abstract LocalizedString GetName();
    public abstract LocalizedString GetDescription();
    public abstract ItemCategory GetItemCategory();
}
