/*
 * Builds genomes from short texts such as "E 1/0, A 2/1" and checks the colours, flags and bay
 * pattern that HorsePhenotype derives from them. Horse turns the text into a genome and Flags
 * lists the properties that are true, so a case shows only the genes that matter and the flags
 * they raise.
 */
using Klavern.Genes;

namespace Klavern.Tests;

public class HorsePhenotypeTests
{
    /// <summary>
    /// Red, green, blue and alpha, in the form that ToApi writes.
    /// </summary>
    private const string Black = "50,50,50,68";
    private const string Chestnut = "104,58,42,68";
    private const string White = "255,255,255,68";

    public HorsePhenotypeTests() => GenomeDefinition.RegisterGenomeDefinition(HorseGenes.RegisteredGeneDefinitionType, HorseGenes.HorseGenomeDefinition);

    /// <summary>
    /// Each case gives genes, body, bay colour, one colour for mane and tail, and flags. One cream
    /// allele, Cr 0/2, lightens chestnut from 104,58,42 to 144,98,70, while Cr 1/2 changes nothing.
    /// A black coat without agouti has White as its bay colour. IsDoubleSabino stands for a white
    /// horse in several ways: KIT 2/2, KIT 3/0, and Lp 1/1 with PATN1 1/1; in the last two the body
    /// turns white as well.
    /// </summary>
    [Theory]
    [InlineData("E 0/0", Chestnut, Chestnut, Chestnut, "")]
    [InlineData("E 0/0, Cr 0/2", "144,98,70,68", "144,98,70,68", "175,130,93,68", "HasCreamDilution")]
    [InlineData("E 0/0, F 0/0", Chestnut, Chestnut, "222,199,174,68", "HasFlaxenDilution")]
    [InlineData("E 1/0, D 1/0", "87,72,71,68", White, Black, "HasEumelaninColor HasLegBarring HasDorsalStripe")]
    [InlineData("E 1/1, A 2/0", Black, Chestnut, Black, "")]
    [InlineData("E 1/1, A 2/0, Cr 2/0", "57,54,52,68", "144,98,70,68", Black, "HasCreamDilution")]
    [InlineData("E 1/0, D 0/1, Cr 1/1", "121,93,89,68", White, "63,58,57,68", "HasEumelaninColor HasPearlDilution HasLegBarring HasDorsalStripe")]
    [InlineData("E 0/0, D 1/1, Cr 0/2, Ch 1/0", "173,130,104,68", "174,131,105,68", "209,161,121,68",
        "HasCreamDilution HasChampagneDilution HasLegBarring HasDorsalStripe")]
    [InlineData("E 1/0, Z 1/0", "68,67,64,68", White, "195,193,165,68", "HasEumelaninColor HasSilverDappleDilution")]
    [InlineData("E 1/0, Cr 2/2", "125,121,117,68", White, "125,121,117,68", "HasEumelaninColor HasDoubleCreamDilution")]
    [InlineData("Cr 1/2", Chestnut, Chestnut, Chestnut, "")]
    [InlineData("SPL 1/0", Chestnut, Chestnut, Chestnut, "IsSplashed")]
    [InlineData("KIT 4/0", Chestnut, Chestnut, White, "IsTobiano")]
    [InlineData("KIT 2/2", Chestnut, Chestnut, White, "IsDoubleSabino")]
    [InlineData("KIT 2/4", Chestnut, Chestnut, White, "IsTobiano IsSabino")]
    [InlineData("KIT 3/0, STY 1/1, Cr 0/2", White, "144,98,70,68", "175,130,93,68", "IsDoubleSabino")]
    [InlineData("Lp 1/1, PATN1 1/1", White, Chestnut, Chestnut, "IsDoubleSabino")]
    [InlineData("Lp 1/1, PATN1 1/0, PATN2 1/0", Chestnut, Chestnut, Chestnut, "IsFewSpotAppaloosa")]
    [InlineData("Lp 1/1, PATN2 1/1", Chestnut, Chestnut, Chestnut, "IsSnowCapAppaloosa")]
    [InlineData("Lp 1/0, PATN2 1/0", Chestnut, Chestnut, Chestnut, "IsBlanketAppaloosa")]
    [InlineData("Lp 0/1, PATN1 1/1, PATN2 1/0", Chestnut, Chestnut, Chestnut, "IsDoubleLeopardAppaloosa")]
    public void GenesGiveTheCoat(string genes, string body, string bay, string hair, string flags)
    {
        var coat = new HorsePhenotype(Horse(genes));

        Assert.Equal([body, bay, hair, hair], new[] { coat.BaseColor, coat.BayColor, coat.ManeColor, coat.TailColor }.Select(color => color.ToApi()));
        Assert.Equal(flags, Flags(coat));
        // The API object must carry the flags under the same property names and in the same order.
        Assert.Equal(flags, Flags(coat.ToApi()));
        // Two coats made separately from the same genes must be equal by value.
        Assert.Equal(coat, new HorsePhenotype(Horse(genes)));
    }

    /// <summary>
    /// The higher agouti id decides: 0/1 gives SealBay, 2/1 Bay and 2/3 WildBay. With E 0/0 there
    /// is no black to place, so even A 3/3 leaves the pattern at None.
    /// </summary>
    [Theory]
    [InlineData("E 1/0", BayType.None, true)]
    [InlineData("E 1/0, A 0/1", BayType.SealBay, true)]
    [InlineData("E 1/0, A 2/1", BayType.Bay, false)]
    [InlineData("E 1/0, A 2/3", BayType.WildBay, false)]
    [InlineData("E 0/0, A 3/3", BayType.None, false)]
    public void AgoutiPlacesTheBlack(string genes, BayType pattern, bool showsBlack)
    {
        var coat = new HorsePhenotype(Horse(genes));

        Assert.Equal((pattern, showsBlack), (coat.BayPattern, coat.HasEumelaninColor));
    }

    /// <summary>
    /// Kept apart from the table of coats, which has a single colour for mane and tail.
    /// </summary>
    [Fact]
    public void ADoubleSplashWhitensTheTailAlone()
    {
        var coat = new HorsePhenotype(Horse("SPL 1/1"));

        Assert.Equal((HorseColor.Chestnut, HorseColor.White, "IsDoubleSplashed"), (coat.ManeColor, coat.TailColor, Flags(coat)));
    }

    [Fact]
    public void AMissingGeneDoesNothing()
    {
        // Holds the gene E alone; the genes left out must act like the default alleles that Horse
        // fills in.
        var genome = KlavernJson.Read<Genome>("""{"type":"horse","regions":[{"E":[{"id":0,"name":"E"},{"id":0,"name":"E"}]}]}""")!;

        Assert.Equal(new HorsePhenotype(Horse("E 0/0")), new HorsePhenotype(genome));
    }

    /// <summary>Genes that are not named hold the allele that does nothing.</summary>
    private static Genome Horse(string genes)
    {
        var genome = new Genome(HorseGenes.RegisteredGeneDefinitionType);
        for (int parent = 0; parent < 2; parent++)
        {
            // The defaults go in first, because the named alleles then replace theirs one gene at
            // a time; the other order would wipe them out.
            genome.SetParentAlleles(parent, HorseGenes.CreateDefaultAlleleSet());
            foreach (var gene in genes.Split(", "))
            {
                // The number before the slash is parent 0's allele, the one after it parent 1's:
                // "E 1/0" gives ids 1 and 0.
                var (name, ids) = (gene.Split(' ')[0], gene.Split(' ')[1].Split('/'));
                genome.SetParentAlleles(parent, [new Allele(name, BkUtils.SafeParseInt(ids[parent]))]);
            }
        }
        return genome;
    }

    /// <summary>
    /// Properties that are not bool never match "is true", so colours and patterns drop out by
    /// themselves.
    /// </summary>
    private static string Flags(object coat) =>
        string.Join(' ', coat.GetType().GetProperties().Where(property => property.GetValue(coat) is true).Select(property => property.Name));
}
