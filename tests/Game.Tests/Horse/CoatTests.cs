/*
 * Checks how a coat is painted from grey pixels and masks, how finished coats are kept on disk,
 * which layers a set of genes asks for, and how far foals take after their parents. The painting
 * tests work on textures one pixel high, so that each expected colour can be reckoned by hand. The
 * gene tests need the horse's genome definition, which the constructor registers before each test.
 */
using Klavern.Engine;
using Klavern.Genes;

namespace Klavern.Tests;

public class CoatTests
{
    private static readonly Color Brown = new(0.4f, 0.2f, 0.1f, 0.25f);

    /// <summary>
    /// xUnit makes a new instance for each test, so this registration is repeated and has to bear
    /// that.
    /// </summary>
    public CoatTests() => GenomeDefinition.RegisterGenomeDefinition(HorseGenes.RegisteredGeneDefinitionType, HorseGenes.HorseGenomeDefinition);

    [Fact]
    public void TheBaseIsTintedAndBrightenedByTheColoursAlpha()
    {
        // Each channel is grey * colour * (1 + alpha): 200 gives 200 * 0.4 * 1.25 = 100 in red.
        // The blue of the second pixel comes to 12.5 and is expected as 12, the red of the third
        // to 127.5 and is expected as 128.
        var coat = new TextureMerger(Grey(200, 100, 255), Brown).MergeTextures().Memory.ToArray();

        Assert.Equal([new Color32(100, 50, 25), new Color32(50, 25, 12), new Color32(128, 64, 32)], coat);
    }

    [Fact]
    public void LaterMasksCoverEarlierOnesInTheShadeOfTheBase()
    {
        var merger = new TextureMerger(Grey(200, 200, 200), Brown);
        // A mask's grey is its cover: 128 of 255 lets about half of the brown (100, 50, 25)
        // through the black, which leaves (50, 25, 12).
        merger.AddTextureLayer(Grey(255, 128, 0), Color.Black);
        merger.AddTextureLayer(Grey(0, 0, 255), Color.White);
        var coat = merger.MergeTextures().Memory.ToArray();

        Assert.Equal(new Color32(0, 0, 0), coat[0]);
        Assert.Equal(new Color32(50, 25, 12), coat[1]);
        // White at full cover gives 200 and not 255, because the mask's colour is still shaded by
        // the base's grey.
        Assert.Equal(new Color32(200, 200, 200), coat[2]);
    }

    [Fact]
    public void AMaskThatIsMissingOrOfAnotherSizeSpoilsNothing()
    {
        var merger = new TextureMerger(Grey(200, 200, 200), Brown);
        merger.AddTextureLayer(null, Color.White);
        // Masks are matched pixel by pixel and not stretched: the short one whitens the second
        // pixel and leaves the third alone, and the white fourth pixel of the long one falls
        // outside the coat.
        merger.AddTextureLayer(Grey(0, 255), Color.White);
        merger.AddTextureLayer(Grey(0, 0, 0, 255), Color.White);

        Assert.Equal([new Color32(100, 50, 25), new Color32(200, 200, 200), new Color32(100, 50, 25)], merger.MergeTextures().Memory.ToArray());
    }

    [Fact]
    public void TheDiskKeepsTheCoatsUsedLastEachUnderItsOwnName()
    {
        using var folder = new PlayerFolder();
        var kept = new CoatCache(DataFolder.PathOf("coats"), most: 2);
        // The first two names differ only by the roan layer, so the name has to depend on the
        // layers as well as on the colour.
        string plain = CoatCache.NameOf(Brown, []), roan = CoatCache.NameOf(Brown, [new("Roan", Color.White)]), black = CoatCache.NameOf(Color.Black, []);
        kept.Keep(plain, new byte[] { 1 });
        kept.Keep(roan, new byte[] { 2 });
        // With the same old time on both files, the order in which they were written no longer
        // tells which was used last.
        foreach (string file in Directory.GetFiles(DataFolder.PathOf("coats"))) File.SetLastWriteTimeUtc(file, DateTime.UnixEpoch);

        // More than a check: this use is what makes the plain coat outlive the roan one when the
        // third coat exceeds the limit of two.
        Assert.Equal([1], kept.Find(plain)?.Memory.ToArray());
        kept.Keep(black, new byte[] { 3 });

        Assert.Null(kept.Find(roan));
        Assert.Equal([1], kept.Find(plain)?.Memory.ToArray());
        Assert.Equal([3], kept.Find(black)?.Memory.ToArray());
    }

    [Theory]
    [InlineData("E 1/0, A 2/0, STY 1/0, KIT 4/0", "Bay Sooty Tobiano")]
    [InlineData("E 1/0, D 1/0, KIT 1/2", "DunDorsalStripe DunLegBarring Roan Sabino")]
    [InlineData("Lp 1/1, PATN1 1/0", "FewspotAppaloosa")]
    [InlineData("Lp 1/0, PATN2 1/0, SPL 1/1, Rb 1/0", "Rabicano DoubleSplashed BlanketAppaloosa")]
    [InlineData("E 0/0", "")]
    public void PatternsArePaintedInTheirOrderAndAllExist(string genes, string layers)
    {
        // The keys are compared in the order in which they come, so a right set of layers in the
        // wrong order fails too. One gene may ask for several layers, as KIT 1/2 does for Roan and
        // Sabino, and E 0/0 asks for none.
        var parsed = TextureManager.ParsePhenotype(new HorsePhenotype(NamedCoats.Breed(genes)));

        Assert.Equal(layers, string.Join(' ', parsed.Keys));
        Assert.All(parsed.Keys, layer => Assert.Contains(layer, CoatPatterns.All.Keys));
    }

    [Fact]
    public void FoalsResembleTheirParents()
    {
        // The fixed seed gives the same 200 families in each run, so the limit of 0.85 can't fail
        // by chance.
        var random = new Random(5);
        double toParents = 0, toStrangers = 0;
        for (int i = 0; i < 200; i++)
        {
            var (mare, stallion, stranger) =
                (HorseGenes.CreateRandomGenome(random), HorseGenes.CreateRandomGenome(random), HorseGenes.CreateRandomGenome(random));
            var foal = Genome.CrossGenomes([mare, stallion], random);
            Assert.Equal(HorseMarkings.Of(foal), HorseMarkings.Of(foal));
            toParents += Difference(foal, mare) + Difference(foal, stallion);
            // Counted twice, because each foal is compared with two parents but only one stranger.
            // With 100 to strangers, 80 to the parents would pass and 90 would not.
            toStrangers += 2 * Difference(foal, stranger);
        }
        Assert.True(toParents < 0.85 * toStrangers, $"{toParents:0.0} to the parents, {toStrangers:0.0} to strangers");

        static double Difference(Genome a, Genome b)
        {
            var (one, other) = (HorseMarkings.Of(a), HorseMarkings.Of(b));
            return (one.Stockings - other.Stockings).Length() + 5 * (one.Blaze - other.Blaze).Length();
        }
    }

    /// <summary>
    /// A single row, as wide as the number of values given.
    /// </summary>
    private static Texture Grey(params byte[] pixels) => new(pixels.Length, 1, [.. pixels.Select(grey => new Color32(grey, grey, grey))]);
}
