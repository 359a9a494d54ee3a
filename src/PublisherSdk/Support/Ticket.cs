/*
 * Keeps each conversation as one JSON file and finds the current one by its file name. A ticket is
 * immutable: a caller takes Current, or a new ticket with NextId, makes a copy with the changes
 * and calls Save, which writes the whole record under its Id. Once the newest ticket is closed
 * there is no current one, even if an older one is still open.
 */
using System.Text.Json;
using Klavern.Engine;

namespace Klavern.PublisherSdk;

/// <summary>
/// One conversation with the support, as the file "support/ticket-001.json" of the data folder. Whoever answers it puts
/// "ticket-001.answer.txt" beside it.
/// </summary>
public sealed record Ticket(string Id)
{
    /// <summary>
    /// Saved as numbers, Answered as 1, so another order would change the meaning of files already
    /// written.
    /// </summary>
    public enum Stage { Waiting, Answered, Solved, Closed }

    public sealed record Message(bool IsFromPlayer, string Text);

    private static readonly JsonSerializerOptions Readable = new(JsonSerializerOptions.Web) { WriteIndented = true };

    public string Player { get; init; } = "";
    public string Name { get; init; } = "";
    public string Email { get; init; } = "";
    public IReadOnlyDictionary<string, object?>? MetaData { get; init; }
    public IReadOnlyList<Message> Messages { get; init; } = [];
    public Stage State { get; init; }
    public int? Rating { get; init; }

    public static string Folder => DataFolder.PathOf("support");

    /// <summary>The newest, unless it is closed or cannot be read.</summary>
    public static Ticket? Current => Files is [.., var newest] && PartnerCall.Parse<Ticket>(File.ReadAllText(newest)) is { State: not Stage.Closed } ticket
        ? ticket with { Id = Path.GetFileNameWithoutExtension(newest) }
        : null;

    /// <summary>
    /// With ticket-001 and ticket-003 on disk the search starts at 003, finds it taken and gives
    /// ticket-004.
    /// </summary>
    internal static string NextId => Enumerable.Range(Files.Length + 1, 1000).Select(number => FormattableString.Invariant($"ticket-{number:000}"))
        .First(id => !File.Exists(Path.Combine(Folder, id + ".json")));

    private static string[] Files => Directory.Exists(Folder) ? [.. Directory.GetFiles(Folder, "ticket-*.json").Order(StringComparer.Ordinal)] : [];

    /// <summary>
    /// A method, because Save would write a public property into the JSON.
    /// </summary>
    public string AnswerFile() => Path.Combine(Folder, Id + ".answer.txt");

    internal void Save() => DataFolder.Replace(Path.Combine(Folder, Id + ".json"), JsonSerializer.SerializeToUtf8Bytes(this, Readable));
}
