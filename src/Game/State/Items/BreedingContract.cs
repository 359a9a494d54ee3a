/*
 * Holds only the stud's id and looks the horse up through BreedingHorses at each read, so the
 * contract keeps its identity when that lookup gives null.
 */
namespace Klavern.Inventory;

/// <summary>The right to breed once with a stud.</summary>
public sealed class BreedingContract(string horseId) : DisplayableItem
{
    public BreedingContract(Model.Items.BreedingContract record) : this(record.HorseId) { }

    /// <summary>
    /// A null id is refused here because the name, equality and hash code all rest on it.
    /// </summary>
    public string HorseID { get; } = horseId ?? throw new ArgumentNullException(nameof(horseId));

    /// <summary>The stud; null when it is no longer offered.</summary>
    public Horse? Horse => BreedingHorses.GetHorseByID(HorseID);

    public override string GetUnlocalizedID() => HorseID;
    /// <summary>
    /// The id itself is the name; it does not go through BkLoc.T as the description does.
    /// </summary>
    public override LocalizedString GetName() => new(HorseID);
    public override LocalizedString GetDescription() => BkLoc.T("The right to breed with this horse.");
    public override ItemCategory GetItemCategory() => ItemCategory.BreedingContract;

    public override bool Equals(object? other) => other is BreedingContract contract && contract.HorseID == HorseID;
    public override int GetHashCode() => HorseID.GetHashCode();
}
