using System.Globalization;
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;
using Klavern.Configuration;
using Klavern.Scheduling;

namespace Klavern.Server;

/// <summary>
/// Live events come anew every fortnight, for ever. Their pattern, "liveevents.json", holds an addition for each rule file that they touch,
/// with the marks {period}, {start} and {end}; the period's number in an id makes quests, gifts and purchase caps start afresh. "rotation" holds
/// lists that give one entry after the other, a fortnight each: it stands wherever the list's name is the whole of a text.
/// Lantern Nights also take over races of the year, each of them every other fortnight: there {even} and {odd} stand for the period's number.
/// </summary>
public static class EventCalendar
{
    public const string PatternType = "liveevents", Rotation = "rotation", Lantern = "lantern";

    private static readonly DateTime FirstMonday = new(2018, 1, 8, 0, 0, 0, DateTimeKind.Utc);
    private static readonly TimeSpan Length = TimeSpan.FromDays(14);

    public static int PeriodAt(DateTime now) => (int)((now - FirstMonday).Ticks / Length.Ticks);

    /// <param name="period">Its number, or the mark for it.</param>
    public static string IdOf(string eventName, object period) => FormattableString.Invariant($"event_{eventName}_{period}");

    /// <summary>The rule files with the events of this period and the next: a game reads them only when it starts, and may run past the change.</summary>
    public static List<ConfigurationFile> Dated(IReadOnlyList<ConfigurationFile> files, int period)
    {
        string pattern = Encoding.UTF8.GetString(files.Single(file => file.Type == PatternType).Bytes);
        JsonNode running = Fill(pattern, period), coming = Fill(pattern, period + 1);
        // News has no start date to keep it from being shown early.
        coming.AsObject().Remove(ConfigurationTypes.News);
        return [.. files.Where(file => file.Type != PatternType)
            .Select(file => NewestFirst(WithAdditions(WithNightRaces(file, period), running[file.Type], coming[file.Type])))];
    }

    /// <summary>The game lists its news in the order in which it gets them.</summary>
    private static ConfigurationFile NewestFirst(ConfigurationFile news)
    {
        if (news.Type != ConfigurationTypes.News) return news;
        JsonNode content = JsonNode.Parse(news.Bytes)!;
        content["items"] = new JsonArray([.. content["items"]!.AsArray()
            .OrderByDescending(item => (string?)item!["date"], StringComparer.Ordinal).Select(item => item!.DeepClone())]);
        return ConfigurationFile.Of(news.Type, ".json", JsonSerializer.SerializeToUtf8Bytes(content));
    }

    /// <summary>
    /// Says to which Lantern Nights the races of the year belong, and has those of the running ones run at night. Of the two periods that the rules hold, one
    /// is even and one is odd: a game that runs past the change has the right races marked.
    /// </summary>
    private static ConfigurationFile WithNightRaces(ConfigurationFile schedule, int period)
    {
        if (schedule.Type != ConfigurationTypes.ScheduleModule) return schedule;
        int odd = period | 1, even = period + period % 2;
        JsonNode content = JsonNode.Parse(Encoding.UTF8.GetString(schedule.Bytes).Replace("{even}", Number(even)).Replace("{odd}", Number(odd)))!;
        foreach (JsonNode? race in content["rcs"]!.AsArray().Where(race => (string?)race!["lid"] == IdOf(Lantern, period)))
            race!["con"]!["time"] = (int)TimeOfDay.NIGHT;
        return ConfigurationFile.Of(schedule.Type, ".json", JsonSerializer.SerializeToUtf8Bytes(content));
    }

    private static JsonNode Fill(string pattern, int period)
    {
        DateTime start = FirstMonday + Length * period;
        foreach (var (name, entries) in JsonNode.Parse(pattern)![Rotation]?.AsObject() ?? [])
            pattern = pattern.Replace($"\"{{{name}}}\"", entries![period % entries.AsArray().Count]!.ToJsonString());
        return JsonNode.Parse(pattern.Replace("{period}", Number(period))
            .Replace("{start}", Date(start)).Replace("{end}", Date(start + Length - TimeSpan.FromSeconds(1))))!;

        static string Date(DateTime time) => time.ToString("s", CultureInfo.InvariantCulture) + "Z";
    }

    private static string Number(int period) => period.ToString(CultureInfo.InvariantCulture);

    private static ConfigurationFile WithAdditions(ConfigurationFile file, params JsonNode?[] additions)
    {
        if (additions.All(addition => addition is null)) return file;
        JsonNode content = JsonNode.Parse(file.Bytes)!;
        foreach (JsonNode addition in additions.OfType<JsonNode>()) Append(content, addition);
        return ConfigurationFile.Of(file.Type, ".json", JsonSerializer.SerializeToUtf8Bytes(content));
    }

    /// <summary>Merges an addition into a rule file: each of its lists goes behind the list that stands in the same place.</summary>
    private static void Append(JsonNode content, JsonNode addition)
    {
        if (addition is JsonArray items)
            foreach (JsonNode? item in items) content.AsArray().Add(item!.DeepClone());
        else
            foreach (var (key, part) in addition.AsObject()) Append(content[key] ??= new JsonArray(), part!);
    }
}
