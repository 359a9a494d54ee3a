namespace Klavern.Server;

/// <summary>Names for the horses of other stables, for studs and for foals: two words each.</summary>
public static class HorseNames
{
    private static readonly string[] First =
    [
        "Copper", "Silent", "Northern", "Velvet", "Thunder", "Golden", "Midnight", "Wandering", "Scarlet", "Frosted", "Amber", "Royal",
        "Salt", "Whispering", "Iron", "Paper", "Distant", "Lucky", "Crooked", "Hollow", "Quiet", "Painted", "Restless", "Winter",
        "Gentle", "Brazen", "Marble", "Autumn", "Stolen", "Rising", "Secret", "Wild",
    ];

    private static readonly string[] Second =
    [
        "Lantern", "Harbour", "Comet", "Orchard", "Compass", "Meridian", "Sparrow", "Voyage", "Anthem", "River", "Ember", "Parade",
        "Fable", "Monarch", "Horizon", "Sonata", "Tempest", "Juniper", "Signal", "Cavalier", "Mirage", "Quarry", "Serenade", "Falcon",
        "Bargain", "Promise", "Riddle", "Thistle", "Gambit", "Echo", "Wager", "Lullaby",
    ];

    public static string Draw(Random random) => $"{First[random.Next(First.Length)]} {Second[random.Next(Second.Length)]}";

    /// <summary>A name that is not among the taken ones, and is from now on: no race has two horses of one name.</summary>
    /// <param name="absent">Names of horses elsewhere: they are not given again either, but their words may be.</param>
    public static string DrawNew(HashSet<string> taken, Random random, IReadOnlyCollection<string>? absent = null)
    {
        var used = taken.SelectMany(other => other.Split(' ')).ToHashSet();
        string name;
        do name = $"{DrawWord(First, used, random)} {DrawWord(Second, used, random)}";
        while (absent?.Contains(name) == true || !taken.Add(name));
        return name;
    }

    /// <summary>A word that no other name has, while there is one: three runners called Frosted cannot be told apart in the commentary.</summary>
    private static string DrawWord(string[] words, HashSet<string> used, Random random)
    {
        int drawn = random.Next(words.Length);
        return words.Skip(drawn).Concat(words).FirstOrDefault(word => !used.Contains(word), words[drawn]);
    }

    /// <summary>Every name once, in random order.</summary>
    public static IEnumerable<string> Shuffled(Random random)
    {
        string[] names = [.. First.SelectMany(first => Second.Select(second => $"{first} {second}"))];
        random.Shuffle(names);
        return names;
    }
}
