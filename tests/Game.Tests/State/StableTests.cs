using Klavern.Model;

namespace Klavern.Tests;

public class StableTests : PlayerTest
{
    private static StableSlot Slot(LeasableSlotStates state, string? horse = null, uint leaseEnd = 0) =>
        new() { State = state, OccupyingHorseId = horse, LeaseEndMonth = leaseEnd };

    private static Model.Stable Stable(List<StableSlot> slots, params List<Model.Horse> horses) =>
        Documents.Read<Model.Stable>("Stable") with { StableSlots = slots, Horses = horses };

    [Fact]
    public void HorsesArePagedByStallPastureRetirementAndAge()
    {
        Receive(DataHunkIDs.Stable, Stable(
            [Slot(LeasableSlotStates.Filled, "7"), Slot(LeasableSlotStates.Filled, "3"), Slot(LeasableSlotStates.Available, "9")],
            HorseRecord("3"), HorseRecord("7"), HorseRecord("12", "not_in_stable"), HorseRecord("9", "not_in_stable"), HorseRecord("100", "not_in_stable"),
            HorseRecord("20", "retired"), HorseRecord("5", "retired"), HorseRecord("31", "foal", 5), HorseRecord("8", "foal", 5)));

        Assert.Equal(["7", "3", "100", "12", "9", "5", "20", "8", "31"], User.Stable.OrderedHorses.Select(horse => horse.ID));
        Assert.Equal(LocationType.PASTURE, User.Stable.GetLocationType(User.Stable.HorsesByID["9"]));
        Assert.Equal(3, User.Stable.GetStableSlotForHorse(User.Stable.HorsesByID["9"]));
        Assert.Equal((2, 3), (User.Stable.NumberFilledSlots, User.Stable.NumberUnlockedSlots));
    }

    /// <summary>The world of the moment before stays whole: nothing is replaced until everything is built.</summary>
    [Fact]
    public void BrokenEntriesCostOnlyThemselves()
    {
        var stable = Stable([], HorseRecord("1"), HorseRecord("2", "asleep"), HorseRecord("3") with { LetterGrade = 500 },
            HorseRecord("4") with { Genome = null! }, HorseRecord(null!), HorseRecord("5"));
        stable.Colors.JockeyBaseColor = "TARTAN";
        stable.UnlockedTrainingSurfaces.Add("ice");
        Receive(DataHunkIDs.Stable, stable);

        Assert.Equal(["1", "5"], User.Stable.LivingHorses.Select(horse => horse.ID));
        Assert.Equal(ColorEnum.RED_03, User.Game.Colors.BaseColor);
        Assert.Equal([TrainingType.SURFACE_DIRT, TrainingType.SURFACE_HILL], User.Game.UnlockedTrainingSurfaces);
        Assert.Equal(6, TakeLog().Count);

        var logbook = Documents.Read<Logbook>("Logbook");
        logbook.LoggedHorses!.Add(logbook.LoggedHorses[0] with { ID = "6", Runstyle = "BACKWARDS" });
        logbook.LoggedHorses.Add(logbook.LoggedHorses[0] with { ID = "1", Name = "Namesake" });
        Receive(DataHunkIDs.Logbook, logbook);
        Assert.Equal(["1", "5", "3"], User.Stable.HorsesByID.Keys);
        Assert.NotEqual("Namesake", User.Stable.HorsesByID["1"].Name);
        Assert.Equal(2, TakeLog().Count);
    }

    [Theory]
    [InlineData(1, true)]
    [InlineData(2, false)]
    public void LosingMoreStallsThanAreFreeIsAConflict(int lastingFreeStalls, bool isConflict)
    {
        Receive(DataHunkIDs.GameState, Documents.Read<GameState>("GameState") with { CompletedMonths = 4 });
        Receive(DataHunkIDs.Stable, Stable(
        [
            Slot(LeasableSlotStates.Filled, "1", 5), Slot(LeasableSlotStates.Filled, "2", 5), Slot(LeasableSlotStates.Available, null, 5),
            .. Enumerable.Repeat(Slot(LeasableSlotStates.Available), lastingFreeStalls),
        ]));
        Assert.Equal(isConflict, User.Stable.HasLeaseConflicts());
        Assert.Equal(isConflict ? 1 : 0, User.Stable.CountMissingStalls(2));
    }

    /// <summary>It leaves its stall before the lease ends, and so makes room where the lease goes on.</summary>
    [Fact]
    public void AHorseThatRetiresNeedsNoStall()
    {
        Receive(DataHunkIDs.GameState, Documents.Read<GameState>("GameState") with { CompletedMonths = 4 });
        Model.Horse old = HorseRecord("1", age: 71) with { RetirementAgeMonths = 72 }, young = HorseRecord("2", age: 30) with { RetirementAgeMonths = 72 };
        foreach (uint leaseOfTheOld in (uint[])[5, 90])
        {
            Receive(DataHunkIDs.Stable, Stable([Slot(LeasableSlotStates.Filled, "1", leaseOfTheOld), Slot(LeasableSlotStates.Filled, "2", 5)], old, young));
            Assert.Equal(["2"], User.Stable.GetHorsesLosingStall(1).Select(horse => horse.ID));
            Assert.Equal(leaseOfTheOld == 5 ? 1 : 0, User.Stable.CountMissingStalls());
            Assert.Equal(leaseOfTheOld == 5 ? 1 : 0, User.Stable.CountMissingStalls(50)); // The young one retires, too, but not before its lease ends.
        }
    }

    /// <summary>A sold horse stands in the logbook, but nobody can act on it any more.</summary>
    [Fact]
    public void OnlyALivingHorseStaysSelected()
    {
        Assert.Null(User.CurrentHorse);
        Receive(DataHunkIDs.Stable, Stable([], HorseRecord("1"), HorseRecord("2"), HorseRecord("4")));
        Receive(DataHunkIDs.Logbook, Documents.Read<Logbook>("Logbook"));
        Assert.Equal("1", User.CurrentHorse!.ID);
        User.Game.SelectedHorseID = "2";
        Assert.Equal("2", User.CurrentHorse.ID);
        User.Game.SelectedHorseID = "3";
        Assert.Equal("1", User.CurrentHorse.ID);
    }
}
