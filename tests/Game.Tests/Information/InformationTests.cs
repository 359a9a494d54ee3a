using Klavern.Engine;
using Klavern.PublisherSdk;

namespace Klavern.Tests;

public class InformationTests : InterfaceRun
{
    [Fact]
    public void EveryGeneAndEveryCoatHasItsWords()
    {
        HorseGenes.Register();
        var random = new Random(7);
        var genomes = Enumerable.Range(0, 5000).Select(_ => EvenlyDrawn(random)).ToList();
        var genes = genomes[0].Genes.Values.Select(alleles => alleles[0].Name).ToList();
        var traits = typeof(HorsePhenotype).GetProperties().Where(trait => trait.PropertyType == typeof(bool)).Select(trait => trait.Name + "True");
        string[] keys =
        [
            .. genes, .. genes.Select(gene => gene + "Info"), .. traits, .. Enum.GetNames<BayType>(),
            .. genomes.Select(genome => new HorsePhenotype(genome)).SelectMany(coat => (string?[])[CoatNames.ColorKeyOf(coat), CoatNames.PatternKeyOf(coat)])
                .OfType<string>().Distinct(),
        ];
        Assert.All(keys, key => Assert.True(BkLoc.Contains(key), key));
    }

    /// <summary>Every allele is as likely as any other, so that the coats which only breeding brings out are among them.</summary>
    private static Genes.Genome EvenlyDrawn(Random random)
    {
        var genome = new Genes.Genome(HorseGenes.RegisteredGeneDefinitionType, random);
        foreach (int parent in (int[])[HorseGenes.Parent.Mare, HorseGenes.Parent.Stallion])
            genome.SetParentAlleles(parent, [.. HorseGenes.CreateDefaultAlleleSet().Select(AnyOf)]);
        return genome;

        Genes.Allele AnyOf(Genes.Allele plain) =>
            random.Next(2) == 0 ? plain : plain with { Id = random.GetItems([.. HorseGenes.AllelePickers[plain.Name].AlleleIds], 1)[0] };
    }

    /// <summary>Flaxen does not show on black hair, nor silver on red.</summary>
    [Theory]
    [InlineData("E 1/0, A 1/0", "Seal brown"), InlineData("E 1/0, A 1/0, Cr 2/0", "Brown buckskin")]
    [InlineData("E 1/0, A 2/0, Cr 2/0, D 1/0", "Dunskin"), InlineData("E 1/0, Cr 1/1", "Black pearl")]
    [InlineData("E 0/0, F 0/0", "Flaxen chestnut"), InlineData("E 1/0, A 2/0, F 0/0", "Bay")]
    [InlineData("E 1/0, Z 1/0", "Silver dapple"), InlineData("E 0/0, Z 1/0", "Chestnut")]
    [InlineData("E 1/0, SPL 1/1", "Black splashed white"), InlineData("E 1/0, A 2/0, KIT 2/0, SPL 1/0", "Bay sabino"), InlineData("E 1/0, KIT 2/2", "White")]
    [InlineData("E 0/0, KIT 3/0, O 1/0", "White"), InlineData("E 0/0, Lp 1/0, PATN1 1/1, KIT 1/0", "Chestnut leopard")]
    public void ACoatIsNamedAfterWhatShows(string genes, string name)
    {
        HorseGenes.Register();
        Assert.Equal(name, CoatNames.Of(new HorsePhenotype(NamedCoats.Breed(genes))));
    }

    [Fact]
    public void WhiteHidesBayAndDunFromWordsAndIcons()
    {
        HorseGenes.Register();
        var horse = new Horse(Documents.Read<Model.Horse>("Horse") with { Genome = NamedCoats.Breed("E 1/0, A 2/0, D 1/0, KIT 3/0") });
        Assert.Equal(BkLoc.T("coatAllWhite"), GeneticInformationTab.DescribeCoat(horse));
        Assert.Equal(HorseColor.White, horse.GetModule<GeneticsModule>().Phenotype.BodyColor);
    }

    [Fact]
    public void TheFamilyTreeNamesASoldParentAndLeavesTheRestUnknown()
    {
        var foal = Documents.Read<Model.Horse>("Horse") with { ID = "5", ParentOneID = "2", ParentTwoID = "3" };
        var sold = new Model.HorseLog { Version = 1, ID = "2", Name = "Saltmarsh", LetterGrade = "B", Genome = foal.Genome, Runstyle = foal.RunStyle };
        Receive(Model.DataHunkIDs.GameState, StableHomeTests.FinishedGame);
        Receive(Model.DataHunkIDs.Logbook, Documents.Read<Model.Logbook>("Logbook") with { LoggedHorses = [sold] });
        Receive(Model.DataHunkIDs.Stable, Documents.Read<Model.Stable>("Stable") with { StableSlots = [], Horses = [foal] });

        var tree = Layouts.Instantiate<BloodlineHeader>("Prefabs/Components/Information/FamilyTree", Manager.LayerScreen);
        tree.SetData(User.Stable.HorsesByID["5"]);
        BloodlineHeader[] ancestors = [tree.Parent1Display!, tree.Parent2Display!, tree.Parent1Display!.Parent1Display!];
        Assert.Equal(["Saltmarsh", "Unknown", "Unknown"], ancestors.Select(ancestor => ancestor.NameDisplay.Value));
    }

    [Theory]
    [InlineData(0u, "Last races: N/A"), InlineData(2u, "Last races: 2nd | 1st"), InlineData(8u, "Last races: 8th | 7th | 6th | 5th | 4th | 3rd")]
    public void FormShowsTheLatestSixPlaces(uint races, string text)
    {
        var history = new HistoryModule();
        for (uint place = 1; place <= races; place++) history.RaceHistory.Add(new Model.HistoricRace { FinishPosition = place });
        Assert.Equal(text, PopupShare.DescribeForm(history));
    }

    [Theory]
    [InlineData(9u, null, "old", "old", false), InlineData(10u, null, "old", "old", true)]
    [InlineData(10u, 1, "old", "old", false), InlineData(10u, 25, "old", "old", true)]
    [InlineData(10u, 25, null, "old", false), InlineData(10u, 25, "old", null, false)]
    public void ARatingIsAskedOfSeasonedPlayersOnceAVersion(uint months, int? hoursAgo, string? lastVersion, string? lastBuild, bool asks)
    {
        Receive(Model.DataHunkIDs.GameState, StableHomeTests.FinishedGame with { CompletedMonths = months });
        TutorialManager.Init();
        if (hoursAgo is { } hours) Preferences.SetText("AppRatingLastAskDate", BkDateTime.Now.SubtractHours(hours).ToString());
        Preferences.SetText("LastAppRatingVersion", lastVersion ?? NativeUtils.GetAppVersion(escape: true));
        Preferences.SetText("LastAppRatingBuild", lastBuild ?? NativeUtils.GetAppBuildNumber(escape: true));
        AppRateHelper.MaybeQueueUpTheAppRatingPopup();
        Assert.Equal(asks, AppRateHelper.IsAppRatingPopupQueued);
    }
}
