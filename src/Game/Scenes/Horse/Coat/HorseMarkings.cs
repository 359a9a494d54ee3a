using System.Numerics;
using Klavern.Engine.Modelling;
using Klavern.Genes;

namespace Klavern;

/// <summary>
/// White on face and legs. Many small genes add up to it, so that one genome always gives the same markings
/// and a foal resembles its parents.
/// </summary>
/// <param name="Stockings">Height of the white in metres: fore right, fore left, hind right, hind left; 0 for none.</param>
/// <param name="Blaze">Metres along the face: start, half width at the forehead, half width at the nose, end.</param>
public readonly record struct HorseMarkings(Vector4 Stockings, Vector4 Blaze)
{
    public static HorseMarkings None => new(Vector4.Zero, Vector4.Zero);

    public static HorseMarkings Of(Genome genome)
    {
        var genes = genome.Genes;
        float white = Trait(0);
        return new HorseMarkings(new Vector4(Stocking(1, 0.72f), Stocking(2, 0.72f), Stocking(3, 0.55f), Stocking(4, 0.55f)), Face());

        float Stocking(int trait, float rarity)
        {
            float amount = 0.65f * Trait(trait) + 0.35f * white;
            return amount < rarity ? 0 : 0.13f + 0.42f * (amount - rarity) / (1 - rarity);
        }

        Vector4 Face()
        {
            float amount = 0.6f * Trait(5) + 0.4f * white, shape = Trait(6);
            if (amount < 0.34f)
                return Vector4.Zero;
            if (amount < 0.60f) // a star, sometimes drawn out
                return new Vector4(0.125f, 0.012f + 0.045f * (amount - 0.34f), 0.004f, 0.185f + 0.12f * shape);
            return new Vector4(0.10f, 0.010f + 0.055f * (amount - 0.60f) + 0.010f * shape, 0.008f + 0.07f * (amount - 0.60f), 0.30f + 0.27f * shape);
        }

        float Trait(int trait)
        {
            float sum = 0;
            int count = 0;
            foreach ((string gene, List<Allele> alleles) in genes)
            {
                foreach (Allele allele in alleles)
                {
                    sum += Noise.Hash(TextHash(gene), allele.Id, trait) - 0.5f;
                    count++;
                }
            }
            // The sum of many small shares gathers round the middle; this spreads it evenly again.
            float spread = count == 0 ? 0 : sum / MathF.Sqrt(count / 12f);
            return 1 / (1 + MathF.Exp(-1.7f * spread));
        }
    }

    /// <summary>The same in every run, unlike the text's own hash.</summary>
    static int TextHash(string text) => text.Aggregate(17, (hash, letter) => unchecked(hash * 31 + letter));
}
