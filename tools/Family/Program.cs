/*
 * Prints a random family as an indented tree, with each horse described by its coat. One Random
 * made from the seed feeds all genomes and crossings in turn, so an added, dropped or moved draw
 * changes everything after it.
 */
using System.Globalization;
using Klavern;
using Klavern.Family;
using Klavern.Genes;

const int Foals = 3, Generations = 3;

// Usage: dotnet run --project tools/Family [seed]. The same seed prints the same family.
int seed = args.Length > 0 ? int.Parse(args[0], CultureInfo.InvariantCulture) : Random.Shared.Next(10_000);
var random = new Random(seed);

HorseGenes.Register();
Console.WriteLine(FormattableString.Invariant($"Family {seed}"));

var mare = HorseGenes.CreateRandomGenome(random);
Print("mare", mare, depth: 0);
Breed(mare, depth: 0);

void Breed(Genome mare, int depth)
{
    var stallion = HorseGenes.CreateRandomGenome(random);
    Print("by a stallion", stallion, depth);
    for (int i = 0; i < Foals; i++)
    {
        var foal = Genome.CrossGenomes([mare, stallion], random);
        Print("foal", foal, depth + 1);
        // Only the first foal breeds on: depths 0, 1 and 2 each get a stallion and three foals,
        // nine foals in all.
        if (i == 0 && depth + 1 < Generations) Breed(foal, depth + 1);
    }
}

static void Print(string who, Genome genome, int depth) =>
    Console.WriteLine($"{new string(' ', depth * 4)}{who}: {CoatWords.Describe(new HorsePhenotype(genome))}");
