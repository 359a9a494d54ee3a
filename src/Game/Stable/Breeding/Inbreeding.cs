namespace Klavern;

/// <summary>Looks for a stud among a horse's ancestors.</summary>
public static class Inbreeding
{
    /// <summary>1 for a parent, 3 for a great-grandparent; null when he is none of these. Ancestors that are not known end their line.</summary>
    public static int? ClosestGeneration(Horse horse, Horse stud)
    {
        int? generation = Kinship.GenerationOf(stud.ID, horse.ID, id => ParentsOf(id == horse.ID ? horse : HorseFinder.FindHorse(id)));
        if (generation is not null) Logger.Warning($"INBREEDING! Generation {generation} -> {stud.Name}");
        return generation;
    }

    private static string?[] ParentsOf(Horse? horse) => horse?.FindModule<BloodlineModule>() is { } line ? [line.Parent1, line.Parent2] : [];
}
