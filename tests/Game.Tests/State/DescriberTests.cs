/*
 * Checks which sentences a Describer gives for a horse, depending on the texts present and the
 * knowledge level. A test first installs its own texts with UseTexts; its local Tell then calls
 * InitializeDescriptions, PrepareTopics and TakeAll in that order. The horse is shared by the
 * tests, and the texts are global state, which Dispose empties again.
 */
using Klavern.Configuration;

namespace Klavern.Tests;

public sealed class DescriberTests : PlayerTest
{
    private static readonly Horse Horse = Describe();

    private static Horse Describe()
    {
        // The value is thrown away, so only the effect of reading it matters, and that has to come
        // before the horse is built.
        _ = Documents.Names;
        return new Horse(Documents.Read<Model.Horse>("Horse"));
    }

    private static void UseTexts(params string[] lines)
    {
        BkLoc.LoadLanguageAssets(BkLoc.Language.English);
        BkLoc.Configure([new LocalizationExpansion { Localizations = { ["English"] = string.Join('\n', lines) } }]);
    }

    public override void Dispose()
    {
        BkLoc.Configure([]);
        base.Dispose();
    }

    [Fact]
    public void ACoatIsToldAsFarAsThereAreTexts()
    {
        var coat = Horse.GetModule<GeneticsModule>().Phenotype;
        // Sooty and tobiano share the text "Dark.", yet the lists below hold it once. The key for
        // IsOvero is built from the negated value, so it describes a coat this horse does not have
        // and its text must not turn up.
        UseTexts($"{coat.BayPattern}=A bay.", $"IsSooty{coat.IsSooty}=Dark.", $"IsTobiano{coat.IsTobiano}=Dark.", $"IsOvero{!coat.IsOvero}=Never.");

        Assert.Equal([null, "A bay.", "Dark."], Tell(new DescriptionSettings { KnowledgeLevel = KnowledgeSettings.Omniscient }));
        Assert.Equal(["A bay.", "Dark."], Tell(new DescriptionSettings { ShouldForceFullList = true }));

        static List<string?> Tell(DescriptionSettings settings) =>
            new Describer(Horse).InitializeDescriptions(settings).PrepareTopics(DescriptionTopics.Visuals).TakeAll(DescriptionTopics.Any);
    }

    [Fact]
    public void SkillsAreToldUntilOneIsUnknown()
    {
        UseTexts(Enum.GetNames<SkillName>().Select(name => $"{name}_brief=Good at {name}.").ToArray());
        var settings = new DescriptionSettings { DescriptionType = DescriptionType.Brief, SortOrder = SortOrder.AscendingValue };
        Assert.Equal(0, Tell(settings));
        Assert.Equal(5, Tell(settings with { KnowledgeLevel = KnowledgeSettings.Omniscient }));
        Assert.Equal(2, TakeLog().Count);
        // A fresh Describer has no entry for the topic until it is prepared, hence the fixed order
        // of calls in Tell.
        Assert.Throws<KeyNotFoundException>(() => new Describer(Horse).TakeAll(DescriptionTopics.Skills));
        Assert.Throws<NotImplementedException>(() => new Describer(Horse).PrepareTopics(DescriptionTopics.Any));

        static int Tell(DescriptionSettings settings) =>
            new Describer(Horse).InitializeDescriptions(settings).PrepareTopics(DescriptionTopics.Skills).TakeAll(DescriptionTopics.Skills).Count;
    }
}
