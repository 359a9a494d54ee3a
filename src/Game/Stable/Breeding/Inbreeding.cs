namespace Klavern;

/// <summary>Looks for a stud among a horse's ancestors.</summary>
public static class Inbreeding
{
    private const int FarthestGeneration = 3;

    /// <summary>1 for a parent, 3 for a great-grandparent; null when he is none of these. Ancestors that are not known end their line.</summary>
    public static int? ClosestGeneration(Horse horse, Horse stud)
    {
        Horse[] children = [horse];
        for (int generation = 1; generation <= FarthestGeneration; generation++)
        {
            string?[] parents = [.. children.SelectMany(ParentsOf)];
            if (parents.Contains(stud.ID))
            {
                Logger.Warning($"INBREEDING! Generation {generation} -> {stud.Name}");
                return generation;
            }
            if (generation < FarthestGeneration) children = [.. parents.Select(HorseFinder.FindHorse).OfType<Horse>()];
        }
        return null;
    }

    private static string?[] ParentsOf(Horse horse) => horse.FindModule<BloodlineModule>() is { } line ? [line.Parent1, line.Parent2] : [];
}
