using System.Buffers.Binary;
using System.Collections.Concurrent;
using System.Diagnostics.CodeAnalysis;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;
using Klavern.Model;

namespace Klavern.Server;

/// <summary>
/// Answers the game's requests. Each player's actions run one after the other; the new state is on the disk before its
/// reply leaves, and a call that arrives twice does its work once.
/// </summary>
public sealed class GameApi
{
    private const int RememberedCalls = 16;

    private readonly Installation _installation;
    private readonly ServerSettings _settings;
    private readonly ServerClock _clock;
    private readonly Identities _identities;
    private readonly ServerLog _log;
    private readonly PlayerStore _store;
    private readonly ContentHost _content;
    private readonly string _contentRoot;
    private readonly ConcurrentDictionary<string, string> _prepared = new();
    private readonly Lock _rulesGate = new();
    private int _eventPeriod;
    private volatile RuleBook _rules;
    private volatile Companions _companions;

    public GameApi(Installation installation, ServerSettings settings, ServerClock clock, Identities identities,
        ContentHost content, ServerLog log, string dataFolder, string contentRoot)
    {
        (_installation, _settings, _clock, _identities, _content, _log, _contentRoot) =
            (installation, settings, clock, identities, content, log, contentRoot);
        _store = new PlayerStore(dataFolder, installation, log);
        ApplySettings();
    }

    internal RuleBook Rules => _rules;

    /// <inheritdoc cref="PlayerStore.OnlyPlayer"/>
    internal string? OnlyPlayer(string lostKey) => _store.OnlyPlayer(lostKey);

    internal bool HasSaved(string identityId) => _store.Has(identityId);

    /// <summary>Works on a player's notes outside of any request of his. Null when there is no such player.</summary>
    internal async Task<bool?> WithNotes(string identityId, Func<PlayerNotes, bool> work, bool saves = false)
    {
        PlayerStore.PlayerFile file = _store.Open(identityId);
        using IDisposable held = await file.Hold();
        if (_store.Load(file) is not { } document) return null;
        PlayerNotes notes = document.Notes.Copy();
        bool result = work(notes);
        if (saves) _store.Save(file, document with { Notes = notes });
        return result;
    }

    /// <summary>Takes over changed development settings.</summary>
    [MemberNotNull(nameof(_rules), nameof(_companions))]
    public void ApplySettings()
    {
        lock (_rulesGate) ReadRules();
        _companions = new Companions(_settings.Development.Seed ?? _installation.Seed);
        _prepared.Clear();
    }

    /// <param name="callKey">The same for every try of one call.</param>
    /// <param name="heldSignatures">Of the hunks that the game holds; it names them after a reply was lost.</param>
    public async Task<byte[]> Answer(string identityId, string callKey, byte[] body, IReadOnlySet<string>? heldSignatures)
    {
        if (!Envelope.TryRead(body, out string name, out JsonElement payload)) return Envelope.Failure("MALFORMED_REQUEST", "This is not a request.");
        if (!ActionTable.Actions.TryGetValue(name, out GameAction? action)) return Envelope.Failure("INVALID_ACTION", $"There is no action \"{name}\".");
        object request;
        try
        {
            request = action.Read(payload);
        }
        catch (Exception problem) when (problem is JsonException or FormatException or NotSupportedException)
        {
            return Envelope.Failure("MALFORMED_REQUEST", $"The payload does not fit \"{name}\".");
        }

        PlayerStore.PlayerFile file = _store.Open(identityId);
        using IDisposable held = await file.Hold();
        try
        {
            return CarryOut(file, identityId, callKey, action, request, heldSignatures);
        }
        catch (Refusal refusal)
        {
            return Envelope.Failure("INVALID_REQUEST", refusal.Message);
        }
        catch (DamagedDataException problem)
        {
            _log.Write(problem.Message);
            return Envelope.Failure("UNREADABLE_SAVE", problem.Message);
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
        {
            _log.Write($"{name} failed: {problem}");
            return Envelope.Failure("UNSAVED", problem.Message);
        }
        catch (Exception problem)
        {
            string reference = Guid.NewGuid().ToString("N")[..8];
            _log.Write($"{reference}: {name} failed: {problem}");
            return Envelope.Failure("SYSTEM", $"Something went wrong; reference {reference}.");
        }
    }

    /// <summary>The player's place in the race whose chat that is; null when he has none.</summary>
    internal async Task<ChatSeat?> FindSeat(string identityId, string channel)
    {
        PlayerStore.PlayerFile file = _store.Open(identityId);
        using IDisposable held = await file.Hold();
        RaceEntry? entry = _store.Load(file)?.Notes.Online.Entries.FirstOrDefault(entry => ChatSeat.ChannelOf(entry) == channel);
        return entry is null ? null : new ChatSeat(entry, _companions, _rules);
    }

    private byte[] CarryOut(PlayerStore.PlayerFile file, string identityId, string callKey,
        GameAction action, object request, IReadOnlySet<string>? heldSignatures)
    {
        var now = new BkDateTime(_clock.UtcNow);
        lock (_rulesGate)
            if (EventCalendar.PeriodAt(_clock.UtcNow) != _eventPeriod) ReadRules();
        PlayerDocument? loaded = _store.Load(file), stored = Prepare(loaded, identityId, action, now);
        var stamps = action.IsQuietAboutSeasons ? null : (request as ISeasonRequest)?.UpdateTimeStamps;
        if (stored?.Calls.Find(call => call.Key == callKey && call.Action == action.Name) is { } earlier)
            return Success(earlier.UnpackReply(), stored, action.HasNoSnapshot ? null : earlier.ChangedHunks.Union(Missing(stored, heldSignatures)),
                Seasons.Updates(Begin(stored, now, action), stamps));

        // News in a hunk that the game does not hold were lost with their reply, and are still news.
        heldSignatures = (request as InitializeSessionRequest)?.DataHunkIds?.Values.ToHashSet() ?? heldSignatures;
        PlayerDocument before = stored is null
            ? FreshPlayer(identityId, now)
            : stored with { Undelivered = [.. stored.Undelivered.Union(Missing(stored, heldSignatures))] };
        Turn turn = Begin(before, now, action);
        JsonObject reply = JsonSerializer.SerializeToNode(action.CarryOut(turn, request), KlavernJson.Options)!.AsObject();

        PlayerDocument after = turn.Player.Close(now, action.SendsGame, out string[] changed);
        Check(turn, changed, stored is null ? after : null);
        if (action.BeginsAnew) (after, changed) = (InPlaceOf(after, FreshPlayer(identityId, now)), [.. after.Hunks.Keys]);
        if (!action.IsQuery)
            after = after with { Calls = [.. after.Calls.TakeLast(RememberedCalls - 1), RememberedCall.Of(callKey, action.Name, reply, changed)] };

        bool isSessionStart = turn.KnownSignatures is not null;
        string[] due = turn.KnownSignatures is { } known
            ? [.. Missing(after, known.Values.ToHashSet())]
            : [.. changed.Union(after.Undelivered).Union(Missing(after, heldSignatures))];
        after = after with { Undelivered = action.HasNoSnapshot ? due : [] };
        bool isUnchanged = stored is not null && changed.Length == 0 && after.Notes.Online == stored.Notes.Online
            && after.Undelivered.SequenceEqual(stored.Undelivered);
        if (!action.IsQuery || !isUnchanged || !ReferenceEquals(stored, loaded)) _store.Save(file, after);
        return Success(reply, after, action.HasNoSnapshot ? null : due, Seasons.Updates(turn, stamps, isSessionStart));
    }

    [MemberNotNull(nameof(_rules))]
    private void ReadRules()
    {
        _eventPeriod = EventCalendar.PeriodAt(_clock.UtcNow);
        _rules = new RuleBook(DevelopmentFiles.Of(_content, _settings.Development, _eventPeriod));
    }

    private IEnumerable<string> Missing(PlayerDocument document, IReadOnlySet<string>? heldSignatures) =>
        heldSignatures is null ? [] : document.Hunks.Keys.Where(id => !heldSignatures.Contains(Signature(document, id)));

    /// <summary>Validates all that the action changed. A bad value undoes the action: sent, it could cost the player the whole stable.</summary>
    private static void Check(Turn turn, string[] changed, PlayerDocument? newPlayer)
    {
        var validator = new Validator(new ValidationContext
        {
            Now = turn.Now,
            StudIds = turn.Rules.Studs.BreedersByID.Keys,
            QuestIds = turn.Rules.QuestIds,
            FormerHorseIds = changed.Contains(DataHunkIDs.Stable) ? [.. (turn.Player.Logbook.LoggedHorses ?? []).Select(horse => horse.ID)] : [],
        });
        Violation[] violations = newPlayer is null
            ? [.. changed.SelectMany(id => validator.Check(id, turn.Player.Opened[id]))]
            : [.. newPlayer.Hunks.SelectMany(hunk => validator.CheckContent(hunk.Key, hunk.Value.Content))];
        if (violations.Length > 0) throw new InvalidDataException("Bad values: " + string.Join("; ", violations.Take(5)));
    }

    private PlayerDocument FreshPlayer(string identityId, BkDateTime now) => NewPlayer.Create(identityId, _rules, now, Chance(identityId, 0));

    /// <summary>Puts the prepared player that a developer asked for in the place of the stored one, once for each setting.</summary>
    private PlayerDocument? Prepare(PlayerDocument? stored, string identityId, GameAction action, BkDateTime now)
    {
        if (_settings.Development.Player is not { } wanted || action.Name != GameActions.InitializeSession) return stored;
        if (_prepared.TryGetValue(identityId, out string? done) && done == wanted) return stored;
        PlayerDocument prepared = PreparedPlayer.Create(wanted, FreshPlayer(identityId, now), _rules, _companions, now, Chance(identityId, 0));
        _prepared[identityId] = wanted;
        return InPlaceOf(stored, prepared);
    }

    /// <summary>Continues the hunk versions of the old player, else the game would take a new hunk for one that it knows.</summary>
    private static PlayerDocument InPlaceOf(PlayerDocument? old, PlayerDocument next) => next with
    {
        Hunks = next.Hunks.ToDictionary(hunk => hunk.Key, hunk => hunk.Value with { Version = hunk.Value.Version + (old?.Hunks[hunk.Key].Version ?? 0) }),
    };

    private Turn Begin(PlayerDocument document, BkDateTime now, GameAction action)
    {
        var player = new Player(document);
        if (!action.IsQuery) player.Notes.ActionNumber++;
        return new Turn(player, _rules, now, Chance(document.IdentityId, player.Notes.ActionNumber))
        {
            PublicToken = _identities.PublicToken(document.IdentityId),
            Development = _settings.Development,
            Companions = _companions,
            ContentRoot = _contentRoot,
            Receipts = new Receipts(new PretendStore(_installation, _settings, _clock), document.IdentityId),
        };
    }

    /// <summary>
    /// The random source of one action. The same action of the same player always meets the same luck, so killing the game and trying again gains
    /// nothing.
    /// </summary>
    private Random Chance(string identityId, ulong actionNumber)
    {
        string who = _settings.Development.Seed is null ? identityId : "";
        byte[] hash = SHA256.HashData(Encoding.UTF8.GetBytes($"{_settings.Development.Seed ?? _installation.Seed}|{who}|{actionNumber}"));
        return new Random(BinaryPrimitives.ReadInt32LittleEndian(hash));
    }

    private string Signature(PlayerDocument document, string hunkId)
    {
        StoredHunk hunk = document.Hunks[hunkId];
        return Convert.ToHexStringLower(_installation.Hash("hunk", $"{document.IdentityId}|{hunkId}|{hunk.Version}|{hunk.Content}").AsSpan(0, 16));
    }

    private byte[] Success(JsonObject reply, PlayerDocument document, IEnumerable<string>? hunkIds, JsonNode updateCommands)
    {
        if (hunkIds is not null)
        {
            reply["snapshot"] = JsonSerializer.SerializeToNode(new Snapshot
            {
                DataHunks = [.. hunkIds.Select(id => new DataHunk { Id = id, Signature = Signature(document, id), Content = document.Hunks[id].Content })],
            }, KlavernJson.Options);
        }
        foreach (string key in (string[])["updateCommands", "UpdateCommands"])
            if (reply.ContainsKey(key)) reply[key] = updateCommands;
        return Envelope.Success(reply);
    }
}
