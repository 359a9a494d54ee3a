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
        "chat_rival_hello1", "chat_rival_hello2", "chat_rival_hello3", "chat_rival_hello4", "chat_rival_hello5", "chat_rival_hello6",
        "chat_rival_hello7", "chat_rival_hello8", "chat_rival_hello9", "chat_rival_hello10",
    ];

    private static readonly string[] Farewells =
    [
        "chat_rival_bye1", "chat_rival_bye2", "chat_rival_bye3", "chat_rival_bye4", "chat_rival_bye5", "chat_rival_bye6",
    ];

    /// <summary>They fit whatever a player begins with.</summary>
    private static readonly string[] Answers =
        ["chat_rival_answer1", "chat_rival_answer2", "chat_rival_answer3", "chat_rival_answer4", "chat_rival_answer5"];

    private readonly RegistrationData _player;
    private readonly (Seat Seat, RegistrationData Entrant)[] _talkers;
    private readonly string _answer;

    public ChatSeat(RaceEntry entry, Companions companions, RuleBook rules)
    {
        RaceDetails details = entry.Details();
        (_player, Channel, OpenedAt, ClosesAt) = (details.Player, ChannelOf(entry), details.Lobby.OpenTime, entry.RaceTime.AddHours(1));
        var rivals = entry.Seats.Zip(entry.ShardAt(entry.RaceTime, companions, rules).Entrants.Values).Where(pair => pair.First.Rival is not null).ToArray();
        var lines = rivals.Select(rival => (At: rival.First.ArrivesAt, Message: Joined(rival.Second))).ToList();

        Random random = companions.Dice("chat " + entry.LobbyId);
        _talkers = [rivals[0], .. rivals[1..].OrderBy(_ => random.Next())];
        string[] greetings = [.. Greetings.OrderBy(_ => random.Next()).Take(3), AboutTheGoing(details.Lobby.Race.Conditions)];
        foreach (var (number, key) in greetings.Index())
            lines.Add((_talkers[number].Seat.ArrivesAt.AddSeconds(3 + number * 4 + random.Next(3)), Phrase(_talkers[number].Entrant, key)));
        // Late enough, and vague enough, to give nothing away to a player whose race loaded slowly.
        DateTime over = entry.RaceTime.AddSeconds(entry.Seats.Max(seat => seat.Time) + 25);
        foreach (var (number, key) in Farewells.OrderBy(_ => random.Next()).Take(2).Index())
            lines.Add((over.AddSeconds(number * 6), Phrase(_talkers[^(number + 1)].Entrant, key)));
        _answer = Answers[random.Next(Answers.Length)];
        RivalsLines = [.. lines.OrderBy(line => line.At).Select((line, id) => new ChatLine(id, line.At, line.Message))];
    }

    public string Channel { get; }
    public DateTime OpenedAt { get; }
    public DateTime ClosesAt { get; }
    public string Token => _player.Signature;

    /// <summary>What the rivals say, in the order of time. Each rival is announced as it arrives: only then does the game ask for it.</summary>
    public IReadOnlyList<ChatLine> RivalsLines { get; }

    public static string ChannelOf(RaceEntry entry) => $"{entry.Subscription()}_{RaceEntry.ShardNumber}";

    public OrderedDictionary<string, string> Join() => Joined(_player);
    public OrderedDictionary<string, string> Say(string text) => Said(_player, text);

    /// <summary>A rival's answer to the player's first words; null while he is alone at the gate.</summary>
    public OrderedDictionary<string, string>? Answer(DateTime now) =>
        Array.Find(_talkers, talker => talker.Seat.ArrivesAt <= now).Entrant is { } rival ? Phrase(rival, _answer) : null;

    private static OrderedDictionary<string, string> Joined(RegistrationData entrant) => new()
    {
        ["UserSig"] = entrant.Signature, ["StableName"] = entrant.UserName, ["FlagCode"] = entrant.FlagCode ?? "",
        ["PictureURL"] = entrant.ProfilePicture ?? "",
        ["BaseColor"] = entrant.Colors.JockeyBaseColor, ["HorseName"] = entrant.Horse.Name,
        ["HorseGrade"] = Stats.Grade.ToCompoundLetter(entrant.Horse.GradeValue()),
        ["chat-joined"] = "",
    };

    private static OrderedDictionary<string, string> Said(RegistrationData entrant, string text) => new()
    {
        ["msg"] = text, ["UserSig"] = entrant.Signature, ["HorseName"] = entrant.Horse.Name,
        ["PictureURL"] = entrant.ProfilePicture ?? "", ["StableName"] = entrant.UserName,
    };

    /// <summary>A rival's line. It travels as the key of its text, so that each player reads it in his own language.</summary>
    private static OrderedDictionary<string, string> Phrase(RegistrationData entrant, string key) => new(Said(entrant, key)) { ["chat-phrase"] = "" };

    private static string AboutTheGoing(RaceConditions conditions) => conditions switch
    {
        { Weather: WeatherConditions.RAINY } => "chat_rival_rain",
        { Time: TimeOfDay.NIGHT } => "chat_rival_night",
        { Distance: >= 9 } => "chat_rival_long",
        { Distance: <= 6 } => "chat_rival_sprint",
        { Surface: TrackSurfaces.GRASS } => "chat_rival_grass",
        _ => "chat_rival_dirt",
    };
}
