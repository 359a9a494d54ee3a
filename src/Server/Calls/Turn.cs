using Klavern.Model;

namespace Klavern.Server;

/// <summary>The context of one player's action: the working copy it may change, the rules, the time and the random source it may use.</summary>
public sealed class Turn(Player player, RuleBook rules, BkDateTime now, Random random)
{
    private readonly List<(string Action, string Detail)> _deeds = [];

    public Player Player => player;
    public RuleBook Rules => rules;
    public BkDateTime Now => now;
    public Random Random => random;

    /// <summary>How other players know this one.</summary>
    public required string PublicToken { get; init; }
    public required DevelopmentSettings Development { get; init; }
    public required Companions Companions { get; init; }

    internal LobbyCalendar Lobbies => new(Companions, Development.Lobbies);

    /// <summary>Null where nothing is sold for money.</summary>
    public Receipts? Receipts { get; init; }

    /// <summary>Where the game finds the rule files.</summary>
    public required string ContentRoot { get; init; }

    /// <summary>The hunk signatures that the game already has; set by a session start, which sends all others.</summary>
    public IReadOnlyDictionary<string, string>? KnownSignatures { get; set; }

    /// <param name="detail">The race, grade or event concerned.</param>
    public void Count(string deed, string detail = "") => _deeds.Add((deed, detail));

    /// <summary>Hands over what was done so far, as quests count it: each deed once.</summary>
    public IReadOnlyList<(string Action, string Detail)> TakeDeeds()
    {
        (string, string)[] done = [.. _deeds];
        _deeds.Clear();
        return done;
    }

    public Horse OwnHorse(string? id) =>
        player.Stable.Horses.Find(horse => horse.ID == id) ?? throw new Refusal("This horse is not yours.");
}
