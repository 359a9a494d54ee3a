namespace Klavern;

/// <summary>The inbreeding check: looks for a stud among a horse's ancestors, since the foal of relatives falls short.</summary>
public static class Kinship
{
    private const int FarthestGeneration = 3;

    /// <summary>1 for a parent, 3 for a great-grandparent; null when he is none of these.</summary>
    /// <param name="parentsOf">By a horse's id; nothing for an unknown one, which ends its line.</param>
    public static int? GenerationOf(string studId, string horseId, Func<string, IEnumerable<string?>> parentsOf)
    {
        string[] generation = [horseId];
        for (int back = 1; back <= FarthestGeneration; back++)
        {
            generation = [.. generation.SelectMany(parentsOf).OfType<string>()];
            if (generation.Contains(studId)) return back;
        }
        return null;
    }
}
