using Klavern.Model;

namespace Klavern;

/// <summary>The validator's checks of a stable.</summary>
internal static class StableChecks
{
    private const int StallsAlwaysOpen = 2;

    public static void Check(Place place, Stable stable, ValidationContext context)
    {
        SilkChecks.Check(place["colors"], stable.Colors);
        if (place["train_surfaces"].RequireValue(stable.UnlockedTrainingSurfaces))
            place["train_surfaces"].Require(stable.UnlockedTrainingSurfaces.Contains(TrainingSurfaces.Dirt), "lacks \"dirt\"");

        var ids = new HashSet<string>(context.FormerHorseIds);
        var racing = new HashSet<string>();
        foreach (var (at, horse) in place["horses"].Items(stable.Horses))
        {
            HorseChecks.Check(at, horse);
            at["horse_id"].RequireDistinct(ids, horse.ID);
            if (horse.RacingStatus == RacingStatus.Racing) racing.Add(horse.ID);
        }
        if (stable.Horses is not null) place["horses"].Require(stable.Horses.Count > 0, "is empty");
        CheckStalls(place, stable, racing);
    }

    /// <summary>Checks that a horse races exactly when it stands in a stall of its own.</summary>
    private static void CheckStalls(Place place, Stable stable, HashSet<string> racing)
    {
        var housed = new HashSet<string>();
        int number = 0;
        foreach (var (at, stall) in place["stable_slots"].Items(stable.StableSlots))
        {
            at["leasableState"].Require(Enum.IsDefined(stall.State), $"is no state: {stall.State}");
            if (number++ < StallsAlwaysOpen) at["leasableState"].Require(stall.State != LeasableSlotStates.Locked, "is locked");
            if (stall.State != LeasableSlotStates.Filled)
            {
                at["horse"].Require(stall.OccupyingHorseId is null, "stands in a stall that is not filled");
                continue;
            }
            at["horse"].RequireDistinct(housed, stall.OccupyingHorseId);
            at["horse"].Require(racing.Contains(stall.OccupyingHorseId ?? ""), "is no racing horse of the stable");
        }
        if (stable.Horses is null) return;
        for (int i = 0; i < stable.Horses.Count; i++)
            if (stable.Horses[i] is { } horse && racing.Contains(horse.ID))
                place["horses"][i]["racing_status"].Require(housed.Contains(horse.ID), "is \"racing\" without a stall");
    }
}
