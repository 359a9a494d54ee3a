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
        var genomes = Enumerable.Range(0, 5000).Select(_ => HorseGenes.CreateRandomGenome(random)).ToList();
        var genes = genomes[0].Genes.Values.Select(alleles => alleles[0].Name).ToList();
        var traits = typeof(HorsePhenotype).GetProperties().Where(trait => trait.PropertyType == typeof(bool)).Select(trait => trait.Name + "True");
        string[] keys =
        [
            .. genes, .. genes.Select(gene => gene + "Info"), .. traits, .. Enum.GetNames<BayType>(),
            .. genomes.Select(genome => CoatNames.KeyOf(new HorsePhenotype(genome))).Distinct(),
        ];
        Assert.All(keys, key => Assert.True(BkLoc.Contains(key), key));
    }

    [Theory]
    [InlineData(0u, "Form: N/A"), InlineData(2u, "Form: 2nd | 1st"), InlineData(8u, "Form: 8th | 7th | 6th | 5th | 4th | 3rd")]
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
