/*
 * Breeds and draws horse genomes from seeded random numbers, so a failure can be repeated. One
 * test checks inheritance, region by region, and the range of coat colours; the others check the
 * share of alleles in random horses and the arguments that BuildGene refuses.
 */
using Klavern.Genes;

namespace Klavern.Tests;

public class HorseGenesTests
{
    /// <summary>
    /// Runs again for each test, so registering the same definition repeatedly has to be allowed.
    /// </summary>
    public HorseGenesTests() => GenomeDefinition.RegisterGenomeDefinition(HorseGenes.RegisteredGeneDefinitionType, HorseGenes.HorseGenomeDefinition);

    [Fact]
    public void AThousandFoalsTakeEachRegionWholeFromOneGrandparentAndHaveACoat()
    {
        var random = new Random(7);
        for (int i = 0; i < 1000; i++)
        {
            Genome[] parents = [HorseGenes.CreateRandomGenome(random), HorseGenes.CreateRandomGenome(random)];
            var genome = Genome.CrossGenomes(parents, random);
            var foal = genome.Genes;

            // The foal's allele at index parent came from that parent, whose own two slots hold
            // what it had from the grandparents. All genes of a region must match the same slot; a
            // mixture of 0 and 1 within one region fails.
            for (int parent = 0; parent < 2; parent++)
            {
                var handedOn = parents[parent].Genes;
                foreach (var region in HorseGenes.HorseGenomeDefinition.Regions)
                    Assert.Contains([0, 1], slot => region.Genes.All(gene => foal[gene][parent] == handedOn[gene][slot]));
            }
            Assert.All(foal.Values.SelectMany(alleles => alleles), allele => Assert.True(HorseGenes.HorseGenomeDefinition.IsValidAllele(allele)));

            var coat = new HorsePhenotype(genome);
            Assert.All(
                new[] { coat.BaseColor, coat.BayColor, coat.ManeColor, coat.TailColor },
                color => Assert.True(color is { r: >= 42 and <= 255, g: >= 42 and <= 255, b: >= 42 and <= 255, a: 68 }, $"{color} of {genome}"));
        }
    }

    [Fact]
    public void RandomHorsesFollowTheOddsAndASeedRepeatsThem()
    {
        var random = new Random(1);
        // The list fixes the 5000 horses; a lazy query would draw new ones for each share.
        var genomes = Enumerable.Range(0, 5000).Select(_ => HorseGenes.CreateRandomGenome(random).Genes).ToList();

        Assert.Equal("E KIT A G Cr D Ch F Z Rb STY SPL O Lp PATN1 PATN2", string.Join(' ', genomes[0].Keys));
        Assert.Equal(0, Share("G", 1));
        // 5000 horses hold 10,000 alleles of a gene, so a share near 0.5 strays by about 0.005,
        // and the range allows four times that.
        Assert.InRange(Share("E", 1), 0.48, 0.52);
        Assert.InRange(Share("A", 1), 0.08, 0.12);
        Assert.InRange(Share("F", 0), 0.18, 0.22);
        Assert.InRange(Share("KIT", 4), 0.005, 0.015);
        Assert.Equal(HorseGenes.CreateRandomGenome(new Random(3)).ToString(), HorseGenes.CreateRandomGenome(new Random(3)).ToString());

        // Counts alleles, not horses: a horse with one of its two matching adds 0.5.
        double Share(string gene, int id) => genomes.Average(genes => genes[gene].Count(allele => allele.Id == id) / 2.0);
    }

    [Fact]
    public void OddsThatDoNotAddUpAreRefused()
    {
        // The numbers after the name are pairs of allele id and percentage; here 60 and 30 make
        // 90.
        Assert.Equal("Allele probabilities must sum to 100", Assert.Throws<ArgumentException>(() => HorseGenes.BuildGene("X", 0, 60, 1, 30)).Message);
        // The last id has no percentage. The pairs are checked before the sum, which would be
        // wrong too.
        Assert.Equal("Expecting int pairs!", Assert.Throws<ArgumentException>(() => HorseGenes.BuildGene("X", 0, 60, 1, 30, 2)).Message);
    }
}
