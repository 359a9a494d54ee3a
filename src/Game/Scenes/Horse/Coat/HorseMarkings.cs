using System.Numerics;
using Klavern.Engine.Modelling;
using Klavern.Genes;

namespace Klavern;

/// <summary>
/// White on face and legs. Every gene adds a little to it, so that one genome always gives the same markings
/// and a foal resembles its parents.
/// </summary>
/// <param name="Stockings">Height of the white in metres: fore right, fore left, hind right, hind left; 0 for none.</param>
/// <param name="Blaze">Metres along the face: start, half width at the forehead, half width at the nose, end.</param>
public readonly record struct HorseMarkings(Vector4 Stockings, Vector4 Blaze)
{
    private const int Traits = 7;

    private static readonly Lazy<float[][]> Sample = new(SamplePopulation);

    public static HorseMarkings None => new(Vector4.Zero, Vector4.Zero);

    private static float[][] Population => Sample.Value;

    /// <summary>Works out the sample of horses to which <see cref="Of"/> compares, which takes a tenth of a second. May be called on any thread.</summary>
    public static void Prepare() => _ = Population;

    public static HorseMarkings Of(Genome genome)
    {
        float[] share = [.. Measure(genome).Select((amount, trait) => Rank(trait, amount))];
        float white = share[0];
        return new HorseMarkings(new Vector4(Stocking(1, 0.74f), Stocking(2, 0.74f), Stocking(3, 0.56f), Stocking(4, 0.56f)), Face());

        float Stocking(int trait, float rarity)
        {
            float amount = 0.6f * share[trait] + 0.4f * white;
            return amount < rarity ? 0 : 0.13f + 0.36f * (amount - rarity) / (1 - rarity);
        }

        Vector4 Face()
        {
            float amount = 0.6f * share[5] + 0.4f * white, shape = share[6];
            if (amount < 0.36f) return Vector4.Zero;
            if (amount < 0.62f) // a star, sometimes drawn out
                return new Vector4(0.125f, 0.013f + 0.045f * (amount - 0.36f), 0.004f, 0.175f + 0.12f * shape);
            return new Vector4(0.10f, 0.011f + 0.055f * (amount - 0.62f) + 0.010f * shape, 0.008f + 0.07f * (amount - 0.62f), 0.30f + 0.27f * shape);
        }
    }

    /// <summary>How much the genes give of each trait.</summary>
    private static float[] Measure(Genome genome)
    {
        (int Hash, List<Allele> Alleles)[] genes = [.. genome.Genes.Select(gene => (TextHash(gene.Key), gene.Value))];
        return [.. Enumerable.Range(0, Traits)
            .Select(trait => genes.Sum(gene => gene.Alleles.Sum(allele => Noise.Hash(gene.Hash, allele.Id, trait * 31 + 7))))];
    }

    /// <summary>The share of all horses that have less of a trait.</summary>
    private static float Rank(int trait, float sum)
    {
        int first = Array.FindIndex(Population[trait], other => other >= sum - 1e-4f), above = Array.FindIndex(Population[trait], other => other > sum + 1e-4f);
        int count = Population[trait].Length;
        return ((first < 0 ? count : first) + (above < 0 ? count : above)) / 2f / count;
    }

    private static float[][] SamplePopulation()
    {
        var random = new Random(2);
        float[][] horses = [.. Enumerable.Range(0, 400).Select(_ => Measure(HorseGenes.CreateRandomGenome(random)))];
        return [.. Enumerable.Range(0, Traits).Select(trait => horses.Select(horse => horse[trait]).Order().ToArray())];
    }

    /// <summary>A hash of a text that is the same in every run, unlike the text's own.</summary>
    private static int TextHash(string text) => text.Aggregate(17, (hash, letter) => unchecked(hash * 31 + letter));
}
