using System.Text.RegularExpressions;
using Klavern.Genes;

namespace Klavern;

/// <summary>Coats by the names of horse people, as the genes that make them.</summary>
public static partial class NamedCoats
{
    private static readonly OrderedDictionary<string, string> Genes = new()
    {
        ["bay"] = "E 1/0, A 2/0", ["chestnut"] = "E 0/0", ["grey"] = "E 1/1, KIT 1/0, Lp 1/0", ["tobiano"] = "E 1/0, A 2/0, KIT 4/0",
        ["leopard"] = "E 1/0, A 2/0, Lp 1/0, PATN1 1/0", ["black"] = "E 1/0", ["seal bay"] = "E 1/1, A 1/0", ["wild bay"] = "E 1/1, A 3/0",
        ["palomino"] = "E 0/0, Cr 0/2", ["cremello"] = "E 0/0, Cr 2/2", ["flaxen"] = "E 0/0, F 0/0", ["dun"] = "E 1/0, A 2/0, D 1/0",
        ["sooty"] = "E 0/0, Cr 0/2, STY 1/0", ["silver"] = "E 1/0, A 2/0, Z 1/0", ["champagne"] = "E 0/0, Ch 1/0", ["roan"] = "E 0/0, KIT 1/0",
        ["rabicano"] = "E 0/0, Rb 1/0", ["sabino"] = "E 0/0, KIT 2/0", ["overo"] = "E 0/0, O 1/0", ["splash"] = "E 1/0, A 2/0, SPL 1/0",
        ["double splash"] = "E 1/0, A 2/0, SPL 1/1", ["varnish"] = "E 1/0, A 2/0, Lp 1/0", ["double varnish"] = "E 1/0, A 2/0, Lp 1/1",
        ["blanket"] = "E 1/0, A 2/0, Lp 1/0, PATN2 1/0", ["double leopard"] = "E 1/0, Lp 1/0, PATN1 1/1", ["fewspot"] = "E 1/0, A 2/0, Lp 1/1, PATN1 1/0",
        ["snowcap"] = "E 1/0, A 2/0, Lp 1/1, PATN2 1/0", ["white"] = "E 0/0, KIT 3/0",
    };

    public static IReadOnlyList<string> All => Genes.Keys;

    public static bool IsCoat(string text) => Genes.ContainsKey(text) || WrittenGenes().IsMatch(text);

    /// <summary>A coat's name, or genes written like "E 1/0, A 2/0". Genes not named leave the coat alone.</summary>
    public static Genome Breed(string coat)
    {
        var genome = new Genome(HorseGenes.RegisteredGeneDefinitionType);
        for (int parent = 0; parent < 2; parent++)
        {
            genome.SetParentAlleles(parent, HorseGenes.CreateDefaultAlleleSet());
            foreach (string gene in Genes.GetValueOrDefault(coat, coat).Split(", "))
            {
                string[] parts = gene.Split(' ', '/');
                genome.SetParentAlleles(parent, [new Allele(parts[0], BkUtils.SafeParseInt(parts[1 + parent]))]);
            }
        }
        return genome;
    }

    [GeneratedRegex(@"^\w+ \d+/\d+(, \w+ \d+/\d+)*$")]
    private static partial Regex WrittenGenes();
}
