/*
 * Checks genes, alleles and genomes: which regions a definition accepts, how a genome is written
 * and read, and which alleles and crosses are refused. The constructor registers a definition for
 * two parents under the name "linked", and Create builds genomes of that type from one allele list
 * per parent. Definitions are looked up by name, so a type must be registered before a genome of
 * it is made.
 */
using System.Text.Json;
using Klavern.Genes;

namespace Klavern.Tests;

public class GenomeTests
{
    /// <summary>
    /// The numbers after the name are the allele ids the gene allows, so A-7 is invalid below.
    /// </summary>
    private static readonly GeneDefinition E = new("E", 0, 1);
    private static readonly GeneDefinition Kit = new("KIT", 0, 1, 2, 3, 4);
    private static readonly GeneDefinition A = new("A", 0, 1);

    /// <summary>
    /// xUnit makes a new instance for each test, so the same name is registered again and again and
    /// that must be accepted. Of the four regions only the first and last remain: the second
    /// repeats KIT and is dropped whole, which leaves A free for the last, and the third is empty.
    /// </summary>
    public GenomeTests()
    {
        var linked = new GenomeDefinition(2);
        linked.AddRegion(E, Kit);
        linked.AddRegion(Kit, A);
        linked.AddRegion();
        linked.AddRegion(A);
        GenomeDefinition.RegisterGenomeDefinition("linked", linked);
    }

    [Fact]
    public void ARegionThatRepeatsAGeneOrHasNoneIsLeftOut()
    {
        var regions = GenomeDefinition.GetRegisteredDefinition("linked").Regions;

        Assert.Equal(["E KIT", "A"], regions.Select(region => string.Join(' ', region.Genes)));
    }

    [Fact]
    public void NamesakesAreOneGeneOnlyToTheComparer()
    {
        // The third gene shares its name with the first but allows other ids. Plain equality keeps
        // all three apart, while the comparer goes by name and keeps the first E.
        GeneDefinition[] genes = [E, A, new("E", 5)];

        Assert.Equal(genes, genes.Distinct());
        Assert.Equal([E, A], genes.Distinct(GeneDefinition.GeneComparer));
        Assert.False(GeneDefinition.GeneComparer.Equals(E, null));
    }

    [Fact]
    public void TheTextAndJsonFormsKeepTheOrderOfRegionsAndGenes()
    {
        // Each list holds one parent's alleles. In the text and the JSON they are regrouped by
        // gene, with the first parent's allele leading, so E reads E-1 E-0.
        var genome = Create([("E", 1), ("KIT", 0), ("A", 1)], [("E", 0), ("KIT", 4), ("A", 0)]);
        const string json = """{"regions":[{"E":[{"id":1,"name":"E"},{"id":0,"name":"E"}],"KIT":[{"id":0,"name":"KIT"},{"id":4,"name":"KIT"}]}"""
            + """,{"A":[{"id":1,"name":"A"},{"id":0,"name":"A"}]}],"type":"linked"}""";

        Assert.Equal("E-1 E-0 / KIT-0 KIT-4 / A-1 A-0", genome.ToString());
        Assert.Equal(json, KlavernJson.Write(genome));
        Assert.Equal(json, KlavernJson.Write(KlavernJson.Read<Genome>(json)));
        Assert.Throws<JsonException>(() => KlavernJson.Read<Genome>("""{"type":"linked"}"""));
    }

    [Fact]
    public void AStoredGenomeIsCrossedByItsOwnRegions()
    {
        // The registered definition keeps A in a region of its own, but this document stores all
        // three genes in one. The first parent gave 1 everywhere and the second 0, so a region
        // inherited as a whole yields a single id. If the registered regions were used, A could
        // differ from E and KIT, and 50 seeds make it very unlikely that this goes unnoticed.
        const string allLinked = """{"type":"linked","regions":[{"E":[{"id":1,"name":"E"},{"id":0,"name":"E"}]"""
            + ""","KIT":[{"id":1,"name":"KIT"},{"id":0,"name":"KIT"}],"A":[{"id":1,"name":"A"},{"id":0,"name":"A"}]}]}""";
        var genome = KlavernJson.Read<Genome>(allLinked)!;

        for (int seed = 0; seed < 50; seed++)
            Assert.Single(genome.SelectGenesForCross(new Random(seed)).Select(allele => allele.Id).Distinct());
    }

    [Fact]
    public void OneInvalidAlleleKeepsAllOfThemOut()
    {
        var genome = Create([("E", 1), ("KIT", 0), ("A", 1)], [("E", 1)]);
        // The lists below start with a valid E-0, which would replace the stored E-1. Comparing
        // the JSON before and after shows that nothing is set until the whole list has been
        // checked.
        var before = KlavernJson.Write(genome);

        var unknownId = Assert.Throws<ArgumentException>(() => genome.SetParentAlleles(0, [new("E", 0), new("A", 7)]));
        Assert.Throws<ArgumentException>(() => genome.SetParentAlleles(0, [new("E", 0), new("Z", 0)]));
        // The parent number is checked even when there are no alleles to set.
        var third = Assert.Throws<ArgumentException>(() => genome.SetParentAlleles(2, []));

        Assert.Equal("Allele A-7 is not valid according to the genome map", unknownId.Message);
        Assert.Equal("Attempting to set alleles from invalid parent 2; valid range is [0, 2)", third.Message);
        Assert.Equal(before, KlavernJson.Write(genome));
    }

    [Fact]
    public void ACrossNeedsEveryParentOfOneSpecies()
    {
        var linked = Create([("E", 1), ("KIT", 0), ("A", 1)], [("E", 0), ("KIT", 4), ("A", 0)]);
        // This definition also asks for two parents, so the third case passes the check on their
        // number and fails only because the types differ.
        GenomeDefinition.RegisterGenomeDefinition("other", new GenomeDefinition(2));

        Assert.Equal("There must be at least one parent in a cross", Failure());
        Assert.Equal("All required parents must be used in a cross", Failure(linked));
        Assert.Equal("All parents must use the same genome map", Failure(linked, new Genome("other")));
        Assert.Throws<KeyNotFoundException>(() => new Genome("never registered"));

        static string Failure(params Genome[] parents) => Assert.Throws<ArgumentException>(() => Genome.CrossGenomes(parents)).Message;
    }

    [Fact]
    public void AllelesAreValuesButNeverGenes()
    {
        Assert.Equal(new Allele("E", 1), new Allele("E", 1));
        Assert.NotEqual(new Allele("E", 1), new Allele("E", 0));
        // A gene and an allele of the same name are different things, even when the comparison
        // starts from the gene.
        Assert.False(new Gene("E").Equals(new Allele("E", 1)));
    }

    /// <summary>
    /// The position of a list is the parent's number. A list may leave genes out, as the test with
    /// an invalid allele does for its second parent.
    /// </summary>
    private static Genome Create(params (string Gene, int Id)[][] parents)
    {
        var genome = new Genome("linked");
        for (int parent = 0; parent < parents.Length; parent++)
            genome.SetParentAlleles(parent, [.. parents[parent].Select(allele => new Allele(allele.Gene, allele.Id))]);
        return genome;
    }
}
