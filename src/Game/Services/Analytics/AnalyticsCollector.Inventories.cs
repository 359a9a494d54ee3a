/*
 * Describes stalls, pasture, items and breeding rights for the reports. Each group pairs a name
 * with a function that lists its members, which runs on the first read and on the first read after
 * the group was marked outdated. The event handlers of this class set that mark, so several
 * changes between two reports cost one refill.
 */
using Klavern.Inventory;

namespace Klavern;

/// <summary>What the player owns, as four cached groups.</summary>
public static partial class AnalyticsCollector
{
    /// <summary>
    /// Stalls are numbered from 0, the pasture below from 1.
    /// </summary>
    private static readonly CachedGroup Stalls = new("stable_inventory",
        () => User.Stable.StableSlots.Select((slot, place) => new Datum(place, slot.OccupyingHorseId)));

    private static readonly CachedGroup Pasture = new("pasture_inventory",
        () => User.Stable.PastureHorses.Select((horse, index) => new Datum(index + 1, horse.ID)));

    /// <summary>
    /// Breeding contracts are left out here because they have a group of their own.
    /// </summary>
    private static readonly CachedGroup Items = new("item_inventory", () => Slots("item_name",
        User.Inventory.AllItems.Where(bin => bin.Type is not BreedingContract).Select(bin => (bin.Type.GetUnlocalizedID(), bin.Count))));

    private static readonly CachedGroup BreedingRights = new("breeding_rights_inventory", () => Slots("breeding_rights",
        User.Inventory.GetBreedingContracts(includeToBeRenewed: true).Select(right => ("breeding" + right.Key.HorseID, right.Value))));

    public static Data StableInventory => Stalls.Read();
    public static Data PastureInventory => Pasture.Read();
    public static Data ItemInventory => Items.Read();
    public static Data BreedingRightsInventory => BreedingRights.Read();

    /// <summary>
    /// Slots are numbered by position from 1, so a thing's slot can change when one before it
    /// disappears.
    /// </summary>
    private static IEnumerable<Datum> Slots(string nameKey, IEnumerable<(string Name, uint Count)> things) =>
        things.Select((thing, index) => new Data($"slot_{index + 1}") { { nameKey, thing.Name }, { "quantity_remaining", thing.Count } });

    /// <summary>A group that is refilled in place when it is next read after a change.</summary>
    private sealed class CachedGroup(string name, Func<IEnumerable<Datum>> members)
    {
        /// <summary>
        /// The same object is returned by every read, so a caller that keeps it sees later refills.
        /// </summary>
        private readonly Data _group = new(name);

        public bool IsOutdated { get; set; } = true;

        public Data Read()
        {
            if (!IsOutdated) return _group;
            _group.Clear();
            foreach (var member in members()) _group.Add(member);
            // Cleared after the refill: if listing the members throws, the next read starts again
            // from an empty group.
            IsOutdated = false;
            return _group;
        }
    }
}
