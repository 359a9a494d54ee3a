using System.Security.Cryptography;
using System.Text;
using Klavern.Model;

namespace Klavern.Server;

/// <summary>A bot: a stable run by the server.</summary>
public sealed record Companion(string Token, string Name, TeamColors Colors, string Flag, uint Level);

/// <summary>The bots: the other stables of this installation. They follow from its seed and are never stored.</summary>
public sealed class Companions
{
    private const int Count = 500;

    private static readonly string[] Places =
    [
        "Ashford", "Briar", "Cedar", "Dunmore", "Elmwood", "Foxglove", "Glen", "Hazel", "Ivy", "Juniper", "Kingsley", "Linden", "Maple",
        "Northgate", "Oakham", "Prairie", "Quill", "Ridge", "Stonebrook", "Thorn", "Umber", "Valley", "Willow", "Yarrow", "Zephyr",
    ];

    private static readonly string[] Kinds =
    [
        "Stables", "Farm", "Racing", "Stud", "Paddocks", "Acres", "Meadows", "Lodge", "Yard", "Bloodstock", "Ranch", "Hill", "Court", "Park",
        "Downs", "House", "Field", "Gate", "Manor", "Grove",
    ];

    private static readonly string[] Colors = Enum.GetNames<ColorEnum>();

    private readonly ulong _seed;

    public IReadOnlyList<Companion> All { get; }

    /// <summary>The same stables as rivals in online play.</summary>
    internal IReadOnlyList<Rival> Rivals { get; }

    public Companions(ulong seed)
    {
        _seed = seed;
        var random = new Random((int)(seed ^ seed >> 32));
        All = [.. Enumerable.Range(0, Count).Select(number => new Companion(
            $"{random.NextInt64():x16}",
            $"{Places[number % Places.Length]} {Kinds[number / Places.Length]}",
            Silks(random),
            CountryFlags.Codes[random.Next(CountryFlags.Codes.Count)],
            (uint)random.Next(1, Standings.HighestLevel + 1)))];
        Rivals = [.. All.Select((owner, number) => new Rival(this, owner, number))];
    }

    /// <summary>Chance that comes out the same whenever it is asked about the same thing.</summary>
    public Random Dice(string subject) => new(BitConverter.ToInt32(SHA256.HashData(Encoding.UTF8.GetBytes($"{_seed}|{subject}"))));

    public Companion[] Draw(Random random, int count)
    {
        var drawn = new HashSet<int>();
        while (drawn.Count < count) drawn.Add(random.Next(All.Count));
        return [.. drawn.Select(number => All[number])];
    }

    private static TeamColors Silks(Random random) => new()
    {
        Pattern = JockeySilk.TextureList[random.Next(JockeySilk.TextureList.Count)],
        JockeyBaseColor = Color(random),
        JockeyCrestColor = Color(random),
        JockeyTrimColor = Color(random),
        EditablePattern = true,
    };

    private static string Color(Random random) => Colors[random.Next(Colors.Length)];
}
