using Klavern.Model;
using Klavern.Scheduling;

namespace Klavern.Server;

/// <summary>One line of a lobby's chat. Its id names it for good, whatever the history that it comes in.</summary>
internal sealed record ChatLine(int Id, DateTime At, OrderedDictionary<string, string> Message);

/// <summary>A player in the chat of his race: who he is there, and what his rivals will say.</summary>
internal sealed class ChatSeat
{
    private static readonly string[] Greetings =
    [
        "Good luck, everyone!", "Hello from the back stretch", "May the best horse win", "Anyone else nervous?", "Nice field today", "We have trained all month for this one",
        "That is a handsome horse next to mine", "One more race, then I really must muck out", "I need these points for the promotion", "Here we go again",
    ];

    private static readonly string[] Farewells = ["Good race, all", "Well ridden!", "What a finish", "Same time next week?", "Extra oats tonight either way", "See you at the next one"];

    private readonly RegistrationData _player;

    public ChatSeat(RaceEntry entry, Companions companions, RuleBook rules)
    {
        RaceDetails details = entry.Details();
        (_player, Channel, OpenedAt, ClosesAt) = (details.Player, ChannelOf(entry), details.Lobby.OpenTime, entry.RaceTime.AddHours(1));
        var rivals = entry.Seats.Zip(entry.ShardAt(entry.RaceTime, companions, rules).Entrants.Values).Where(pair => pair.First.Rival is not null).ToArray();
        var lines = rivals.Select(rival => (At: rival.First.ArrivesAt, Message: Joined(rival.Second))).ToList();

        Random random = companions.Dice("chat " + entry.LobbyId);
        (Seat Seat, RegistrationData Entrant)[] talkers = [rivals[0], .. rivals[1..].OrderBy(_ => random.Next())];
        string[] greetings = [.. Greetings.OrderBy(_ => random.Next()).Take(3), AboutTheGoing(details.Lobby.Race.Conditions)];
        foreach (var (number, text) in greetings.Index())
            lines.Add((talkers[number].Seat.ArrivesAt.AddSeconds(3 + number * 4 + random.Next(3)), Said(talkers[number].Entrant, text)));
        // Late enough, and vague enough, to give nothing away to a player whose race loaded slowly.
        DateTime over = entry.RaceTime.AddSeconds(entry.Seats.Max(seat => seat.Time) + 25);
        foreach (var (number, text) in Farewells.OrderBy(_ => random.Next()).Take(2).Index())
            lines.Add((over.AddSeconds(number * 6), Said(talkers[^(number + 1)].Entrant, text)));
        RivalsLines = [.. lines.OrderBy(line => line.At).Select((line, id) => new ChatLine(id, line.At, line.Message))];
    }

    public string Channel { get; }
    public DateTime OpenedAt { get; }
    public DateTime ClosesAt { get; }
    public string Token => _player.Signature;

    /// <summary>In the order of their times. Each rival is announced as it arrives: only then does the game ask for it.</summary>
    public IReadOnlyList<ChatLine> RivalsLines { get; }

    public static string ChannelOf(RaceEntry entry) => $"{entry.Subscription()}_{RaceEntry.ShardNumber}";

    public OrderedDictionary<string, string> Join() => Joined(_player);
    public OrderedDictionary<string, string> Say(string text) => Said(_player, text);

    private static OrderedDictionary<string, string> Joined(RegistrationData entrant) => new()
    {
        ["UserSig"] = entrant.Signature, ["StableName"] = entrant.UserName, ["FlagCode"] = entrant.FlagCode ?? "", ["PictureURL"] = entrant.ProfilePicture ?? "",
        ["BaseColor"] = entrant.Colors.JockeyBaseColor, ["HorseName"] = entrant.Horse.Name, ["HorseGrade"] = Stats.Grade.ToCompoundLetter(entrant.Horse.GradeValue()),
        ["chat-joined"] = "",
    };

    private static OrderedDictionary<string, string> Said(RegistrationData entrant, string text) => new()
    {
        ["msg"] = text, ["UserSig"] = entrant.Signature, ["HorseName"] = entrant.Horse.Name, ["PictureURL"] = entrant.ProfilePicture ?? "", ["StableName"] = entrant.UserName,
    };

    private static string AboutTheGoing(RaceConditions conditions) => conditions switch
    {
        { Weather: WeatherConditions.RAINY } => "Of course it had to rain",
        { Time: TimeOfDay.NIGHT } => "I love racing under the lights",
        { Distance: >= 9 } => "A long way today. Save something for the straight",
        { Distance: <= 6 } => "A sprint! It will all come down to the start",
        { Surface: TrackSurfaces.GRASS } => "The turf looks perfect",
        _ => "The dirt is riding fast today",
    };
}
