using Klavern.Model;

namespace Klavern.Server;

/// <summary>The stalls of a stable. A horse races exactly while it stands in one.</summary>
internal static class Stalls
{
    public static void Leave(Stable stable, string horseId)
    {
        if (stable.StableSlots.Find(stall => stall.OccupyingHorseId == horseId) is not { } stall) return;
        stall.OccupyingHorseId = null;
        stall.State = LeasableSlotStates.Available;
    }

    /// <summary>Puts the horse into the lowest free stall; false when there is none.</summary>
    public static bool Enter(Stable stable, Horse horse)
    {
        if (stable.StableSlots.Find(stall => stall.State == LeasableSlotStates.Available) is not { } stall) return false;
        stall.OccupyingHorseId = horse.ID;
        stall.State = LeasableSlotStates.Filled;
        horse.RacingStatus = RacingStatus.Racing;
        return true;
    }

    /// <summary>Unlocks stalls until the given month; when too few are locked, the leases that end next are prolonged.</summary>
    public static void Lease(Stable stable, uint count, uint duration, uint month)
    {
        List<StableSlot> stalls = [.. stable.StableSlots.Where(stall => stall.State == LeasableSlotStates.Locked).Take((int)count)];
        int missing = (int)count - stalls.Count;
        stalls.AddRange(stable.StableSlots.Where(stall => stall.IsLeasable && stall.State != LeasableSlotStates.Locked)
            .OrderBy(stall => stall.LeaseEndMonth).Take(missing));
        foreach (StableSlot stall in stalls)
        {
            bool wasLocked = stall.State == LeasableSlotStates.Locked;
            stall.LeaseEndMonth = (wasLocked ? month : stall.LeaseEndMonth) + duration;
            if (wasLocked) stall.State = LeasableSlotStates.Available;
        }
    }

    /// <summary>Locks the stalls whose lease ends this month. The month stays on them, since the game tells of the end by it.</summary>
    public static void EndLeases(Stable stable, uint month)
    {
        List<StableSlot> ended =
            [.. stable.StableSlots.Where(stall => stall is { IsLeasable: true, State: not LeasableSlotStates.Locked } && stall.LeaseEndMonth == month)];
        List<Horse> homeless = [.. ended.Where(stall => stall.OccupyingHorseId is not null)
            .Select(stall => stable.Horses.First(horse => horse.ID == stall.OccupyingHorseId))];
        foreach (StableSlot stall in ended) (stall.State, stall.OccupyingHorseId) = (LeasableSlotStates.Locked, null);
        foreach (Horse horse in homeless)
            if (!Enter(stable, horse)) horse.RacingStatus = RacingStatus.NotInStable;
    }
}
