using Klavern.Server;

namespace Klavern.ContentGenerator;

/// <summary>A stud whose breeding rights can be won, with the middle of its attributes' maxima.</summary>
internal sealed record Stud(string Id, string Name, int Rating);

/// <summary>Sixty studs that together show every coat, and three generations of their ancestors.</summary>
internal static class Studs
{
    /// <summary>A stud's card shows his minima and a foal inherits his maxima: far apart, the card would undersell him by a letter.</summary>
    private const int MinimumBelowMaximum = 50;

    private static readonly (int Count, int Lowest, int Highest)[] Bands =
        [(12, 1500, 1990), (18, 2050, 2950), (14, 3050, 3950), (10, 4050, 4950), (6, 5050, 5850)];

    private static readonly string[] Styles = ["PACESETTER", "STALKER", "CLOSER", "FLEXIBLE"];

    /// <param name="number">From 1, in the order of their grades.</param>
    public static string IdOf(int number) => $"breeding_{number:000}";

    public static List<Stud> Write(Output output)
    {
        var random = new Random(60);
        var names = new Queue<string>(HorseNames.Shuffled(random));
        var studs = new List<Stud>();
        var rows = new List<object[]> { (object[])
        [
            "id", "name", "genome", "burstMin", "burstMax", "heartMin", "heartMax", "speedMin", "speedMax", "staminaMin", "staminaMax",
            "startMin", "startMax", "temperMin", "temperMax", "leftTurn", "rightTurn", "dirt", "grass", "mud", "distanceMin", "distanceMax",
            "style", "parentOne", "parentTwo", "peakAge", "grade",
        ] };
        var unseenCoats = new HashSet<string>(Coats().Select(coat => coat.Name));
        foreach (var (count, lowest, highest) in Bands)
            for (int i = 0; i < count; i++)
            {
                string id = IdOf(studs.Count + 1), name = names.Dequeue();
                int rating = lowest + (highest - lowest) * i / (count - 1);
                int[] maxima = Maxima(rating, random);
                int shortest = random.Next(4, 9);
                rows.Add([id, name, KlavernJson.Write(RareGenome(unseenCoats, random)),
                    .. maxima.SelectMany(maximum => new object[] { maximum - MinimumBelowMaximum, maximum }),
                    .. Enumerable.Range(0, 5).Select(_ => (object)Skill(random, rating)),
                    shortest, Math.Min(12, shortest + random.Next(2, 5)), random.Next(Styles.Length),
                    Ancestor(1, studs.Count % 20), Ancestor(1, 20 + studs.Count % 30), random.Next(36, 49),
                    Klavern.Stats.Grade.ToCompoundLetter((int)maxima.Average())]);
                studs.Add(new Stud(id, name, (int)maxima.Average()));
            }
        output.Table("breeding", rows);
        output.Table("bloodline", Ancestors(names, random));
        return studs;
    }

    /// <summary>Six maxima around the rating whose mean is the rating itself.</summary>
    private static int[] Maxima(int rating, Random random)
    {
        int[] offsets = [.. Enumerable.Range(0, 6).Select(_ => random.Next(-160, 161))];
        int mean = (int)Math.Round(offsets.Average());
        return [.. offsets.Select(offset => Math.Clamp(rating + offset - mean, 1100, 5999))];
    }

    /// <summary>0 bad, 1 ok, 2 great; better studs have better skills.</summary>
    private static int Skill(Random random, int rating)
    {
        double luck = random.NextDouble() + rating / 20000.0;
        return luck < 0.3 ? 0 : luck < 0.85 ? 1 : 2;
    }

    /// <summary>Draws until a coat turns up that no earlier stud shows, so that even the rare ones can be bred for.</summary>
    private static Genes.Genome RareGenome(HashSet<string> unseenCoats, Random random)
    {
        Genes.Genome genome = HorseGenes.CreateRandomGenome(random);
        for (int draw = 0; draw < 4000 && unseenCoats.Count > 0 && !Shows(genome, unseenCoats); draw++) genome = HorseGenes.CreateRandomGenome(random);
        unseenCoats.ExceptWith(Coats().Where(coat => (bool)coat.GetValue(new HorsePhenotype(genome))!).Select(coat => coat.Name));
        return genome;
    }

    private static bool Shows(Genes.Genome genome, HashSet<string> coats)
    {
        var phenotype = new HorsePhenotype(genome);
        return Coats().Any(coat => coats.Contains(coat.Name) && (bool)coat.GetValue(phenotype)!);
    }

    private static IEnumerable<System.Reflection.PropertyInfo> Coats() =>
        typeof(HorsePhenotype).GetProperties().Where(property => property.PropertyType == typeof(bool));

    private static string Ancestor(int generation, int number) => $"bloodline_{generation}_{number + 1:00}";

    /// <summary>50 parents, 24 grandparents and 10 founders; the founders' own parents are unknown.</summary>
    private static IEnumerable<object[]> Ancestors(Queue<string> names, Random random)
    {
        int[] sizes = [50, 24, 10];
        for (int generation = 1; generation <= sizes.Length; generation++)
            for (int i = 0; i < sizes[generation - 1]; i++)
            {
                int half = generation < sizes.Length ? sizes[generation] / 2 : 0;
                yield return [Ancestor(generation, i), names.Dequeue(), Styles[random.Next(Styles.Length)], random.Next(1500, 5600),
                    half == 0 ? "" : Ancestor(generation + 1, i % half), half == 0 ? "" : Ancestor(generation + 1, half + (i * 3 + 1) % half)];
            }
    }
}
