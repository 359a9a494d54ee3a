/*
 * Checks how horses are built and found: from a stored record, from modules added one by one, from
 * the genes of two parents, and by id among studs, ancestors, borrowed stables and the player's
 * own. Smaller tests cover bounded numbers and the mixing of display colours. Much of this goes
 * through static state, such as the configuration and the received stable. TakeLog also empties
 * the log, so it is called right after the step whose messages it checks.
 */
using Klavern.Genes;
using Klavern.Scheduling;

namespace Klavern.Tests;

public class HorseTests : PlayerTest
{
    /// <summary>
    /// Reads the document at each access, so a test that wants to change the record has to keep it
    /// in a local first.
    /// </summary>
    private static Model.Horse Record => Documents.Read<Model.Horse>("Horse");

    [Fact]
    public void EveryHorseHasARiderOfItsOwn()
    {
        var rider = JockeyInfoManager.GetJockeyById(2)!;
        Assert.Equal((750u, 1f, RunningStyle.FLEXIBLE), (rider.HiringCost!.Cash.Value, rider.ProficientStyles[RunningStyle.CLOSER], rider.SelectedStyle));
        Assert.Equal((3, 2), (rider.Attributes[JockeyAttributes.EMPATHY].Maximum, rider.Attributes[JockeyAttributes.VISION].Maximum));
        // A lookup must hand out a rider of its own: the 9 written here stays with this one, and
        // the next lookup still gives 2.
        rider.Attributes[JockeyAttributes.VISION].Maximum = 9;
        Assert.Equal(2, JockeyInfoManager.GetJockeyById(2)!.Attributes[JockeyAttributes.VISION].Maximum);
    }

    [Fact]
    public void AHorseIsReadFromItsRecord()
    {
        var record = Record;
        // The ideal weight is expected as 999 below, so the fraction is cut off and not rounded up
        // to 1000.
        record.IdealWeight = 999.9;
        var horse = new Horse(record);

        Assert.Equal(("17", "Žofie 2", true, false, false), (horse.ID, horse.Name, horse.TrainedToday, horse.RacedToday, horse.BredToday));
        Assert.Equal(new Inventory.RejuvenationItem(40, 2), horse.AttachedRejuvenationItem);
        Assert.Equal((1234u, 1u, 3), (horse.Value.Value, horse.Generation, horse.CurrentJockey!.Id));
        Assert.Equal("C+", horse.LetterGrade.CompoundLetter);
        Assert.Equal(new Color32(18, 142, 188), horse.LetterGrade.Color);

        var racing = horse.GetModule<RacingModule>();
        Assert.Equal((RunningStyle.STALKER, HorseTiers.ROOKIE, RacingStatus.RACING), (racing.RunStyle, racing.HorseTier, racing.RaceStatus));
        Assert.Equal((999, -9), (racing.Weight.Ideal, racing.Weight.Offset));
        Assert.Equal((2350, 3350), (racing.OverallRating.Current, racing.OverallRating.Maximum));
        Assert.Equal(SkillLevel.SKILL_GREAT, racing.Skills[SkillName.LeftTurn].Level);
        Assert.Equal([HorseAttributes.FORM, HorseAttributes.ENERGY, HorseAttributes.WEIGHT], racing.FullAttributes.Keys.Skip(6));
        // The addition is made through FullAttributes and read through Attributes, so both must
        // lead to the same value.
        racing.FullAttributes[HorseAttributes.SPEED].ClampedAddition(100);
        Assert.Equal(2100, racing.Attributes[HorseAttributes.SPEED].Current);

        var history = horse.GetModule<HistoryModule>();
        Assert.Equal((1, 0, 1, 350u, 0u), (history.Starts, history.Wins, history.Places, history.CashWinnings.Value, history.VsWinnings.Value));
        Assert.Equal(71.5 / 6, history.AverageFurlongTime);
        Assert.Equal("breeding4", horse.GetModule<BloodlineModule>().Parent1);
        Assert.Equal(new HorsePhenotype(record.Genome), horse.GetModule<GeneticsModule>().Phenotype);

        // With a grade of 0 in the record the horse is still graded, at 3350, which is also the
        // maximum of its overall rating above.
        record.LetterGrade = 0;
        Assert.Equal(3350, new Horse(record).LetterGrade.Value);
    }

    [Fact]
    public void AMissingModuleAnswersWithDefaultsAndIsNotKept()
    {
        var horse = new Horse("1", "Bolt");
        // GetModule answers with a default module when the horse has none but does not attach it,
        // so FindModule still gives null. What is set on such a module stays with the horse only
        // after AddModule.
        var aging = horse.GetModule<AgingModule>();
        Assert.True(aging.IsAdult);
        Assert.InRange(aging.PeakAge, 36u, 48u);
        Assert.Null(horse.FindModule<AgingModule>());

        var kept = horse.AddModule(aging);
        // A second module of the same type is refused with a message, and the one in place is
        // returned. With overwriteExisting the new one takes over and the old one loses its link
        // to the horse.
        Assert.Same(kept, horse.AddModule(new AgingModule()));
        Assert.Equal(["Bolt already has module AgingModule"], TakeLog());
        horse.AddModule(new AgingModule { CurrentAge = 3 }, overwriteExisting: true);
        Assert.True(horse.GetModule<AgingModule>().IsFoal);
        Assert.Null(kept.MyHorse);
    }

    [Fact]
    public void AttributesStayWithinTheirBounds()
    {
        var attribute = new ClampedAttribute(150, 0, 100);
        attribute.ClampedAddition(0);
        Assert.Equal(100, attribute.Current);
        // A bound moved past the other takes it and the current value along: minimum 120 lifts the
        // maximum from 100 to 120, and maximum -5 then pulls all three down to -5.
        attribute.Minimum = 120;
        Assert.Equal((120, 120, 120), (attribute.Current, attribute.Minimum, attribute.Maximum));
        attribute.Maximum = -5;
        Assert.Equal((-5, -5, -5), (attribute.Current, attribute.Minimum, attribute.Maximum));
        // The mean of -7 and 0 is -3.5, which must end at -3 and not at -4.
        Assert.Equal(-3, ClampedAttribute.Average(new(-7, 0, 0), new(0, 0, 0)).Current);

        var graded = new GradedAttribute(2600, 2000, 3000);
        graded.ClampedAddition(100);
        Assert.Equal("C+", graded.LetterGrade.CompoundLetter);
    }

    [Fact]
    public void AFoalTakesItsGenesFromBothParents()
    {
        var (mare, stallion) = (new Horse("1", "Mare"), new Horse("2", "Stallion"));
        mare.AddModule(new GeneticsModule(Pure(black: 1)));
        var foal = new Horse("3", "Foal");
        // The parents' ids are read back from this module at the end; a default one from GetModule
        // would not be kept.
        foal.AddModule<BloodlineModule>();
        var genetics = foal.AddModule<GeneticsModule>();

        genetics.CreateGenes(mare, stallion);
        Assert.Equal(["Stallion did not have any genetic information.  Ignoring."], TakeLog());
        // With genes on one side only, the foal gets the mare's very object and not a copy, so
        // both horses share it until genes are created again.
        Assert.Same(mare.GetModule<GeneticsModule>().Genes, genetics.Genes);

        stallion.AddModule(new GeneticsModule(Pure(black: 0)));
        genetics.CreateGenes(mare, stallion);
        // The mare's allele comes first and the stallion's second. As she carries only 1 and he
        // only 0 for this gene, chance cannot alter the result.
        Assert.Equal([1, 0], genetics.Genes.Genes["E"].Select(allele => allele.Id));
        Assert.Equal(("1", "2"), (foal.GetModule<BloodlineModule>().Parent1, foal.GetModule<BloodlineModule>().Parent2));

        static Genome Pure(int black)
        {
            var genome = HorseGenes.CreateRandomGenome();
            // Both alleles of "E" are set alike, so it does not matter which of them is passed on;
            // the other genes stay random.
            for (int parent = 0; parent < 2; parent++) genome.SetParentAlleles(parent, [new Allele("E", black)]);
            return genome;
        }
    }

    /// <summary>Studs, ancestors, other players' horses and the player's own are told apart by their ids.</summary>
    [Fact]
    public void AnyHorseIsFoundByItsId()
    {
        string stud = ConfigurationManager.BreedingConfiguration.BreedersByID.Keys.First();
        string ancestor = ConfigurationManager.BloodlineConfiguration.HorsesByID.Keys.First();
        Receive(Model.DataHunkIDs.Stable, Documents.Read<Model.Stable>("Stable"));
        BorrowedStables.Borrow("rival", Documents.Read<Model.Stable>("Stable"), Documents.Read<Model.Logbook>("Logbook"));

        // A borrowed horse is known by its owner's name, a colon and its own id. Both stables come
        // from the same document, so "17" and "rival:17" must be kept apart by the prefix alone.
        Assert.All([stud, ancestor, "rival:17", "rival:3", "17"], id => Assert.Equal(id, HorseFinder.FindHorse(id)!.ID));
        // A parent inside the borrowed stable gets the owner's prefix as well, while the stud
        // "breeding4" keeps its plain id.
        Assert.Equal("rival:1", HorseFinder.FindHorse("rival:3")!.GetModule<BloodlineModule>().Parent1);
        Assert.Equal("breeding4", HorseFinder.FindHorse("rival:17")!.GetModule<BloodlineModule>().Parent1);
        // An unknown id that starts with "bloodline:" still yields a horse, named UNKNOWN, whereas
        // the unknown ids below yield null.
        Assert.Equal("UNKNOWN", HorseFinder.FindHorse("bloodline:nobody")!.Name);
        Assert.All(["", "18", "rival:18", "stranger:17"], id => Assert.Null(HorseFinder.FindHorse(id)));
    }

    [Fact]
    public void ABrokenStudIsLeftOut()
    {
        var studs = new Configuration.BreedingConfiguration();
        var good = ConfigurationManager.BreedingConfiguration.BreedersByID.Values.First();
        // The running style 7 does not cost a stud its place, as it comes out as CLOSER, but the
        // letter grade "E" on the next one does.
        studs.BreedersByID["breeding-good"] = good with { Id = "breeding-good", RunningStyle = (Configuration.RunningStyle)7 };
        studs.BreedersByID["breeding-bad"] = good with { Id = "breeding-bad", LetterGrade = "E" };
        BreedingHorses.OnBreedingConfigurationUpdate(studs);
        Assert.Equal(2, TakeLog().Count);

        Assert.Equal(RunningStyle.CLOSER, BreedingHorses.GetHorseByID("breeding-good")!.GetModule<RacingModule>().RunStyle);
        Assert.Null(BreedingHorses.GetHorseByID("breeding-bad"));
        Assert.Equal(["Horse with id breeding-bad is not in the current breeding configuration."], TakeLog());

        // It is still in the table, and the right to it can have been used up: the partner list must not stumble over it.
        ConfigurationManager.BreedingConfiguration.BreedersByID["breeding-bad"] = studs.BreedersByID["breeding-bad"];
        User.Inventory.AcquiredBreedingRights.UnionWith(["breeding-bad", "breeding-good"]);
        Assert.Equal(["breeding-good"], ChooseBreedingPartnerScreen.GetSortedBreedingRights().Select(right => right.Contract.HorseID));
    }

    [Fact]
    public void DisplayColoursAreDilutedTowardsTheMeanOfTheTargets()
    {
        DilutionFactor red = new(new Color(1, 0, 0), 0.5f), green = new(new Color(0, 1, 0), 0.5f);
        var blue = new Color(0, 0, 1);

        Assert.Equal(blue, DilutionFactor.Dilute(blue));
        // The mean of red and green is (0.5, 0.5, 0), and the result lies 0.75 of the way there
        // from blue: 0.75 × 0.5 = 0.375, and 1 - 0.75 = 0.25 of the blue is left. That share
        // equals 1 - 0.5 × 0.5. Applying red and then green would give (0.25, 0.5, 0.25) and make
        // the order count.
        Assert.Equal(new Color(0.375f, 0.375f, 0.25f), DilutionFactor.Dilute(blue, red, green));
        // The vector is the target minus the colour, alpha included, so two opaque colours give 0
        // there. A power of 3 must not scale it.
        Assert.Equal(new Color(1, 0, -1, 0), (red with { Power = 3 }).GetDilutionVector(blue));
    }
}
