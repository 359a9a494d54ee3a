/*
 * Checks the validator for stored records, race responses and season chunks. Sound documents are
 * built first and must pass without a violation. Each refusal test then builds a fresh one,
 * changes a single place through Spoil and compares the path of the violation with the expected
 * place. Records are checked as text through CheckContent, while races and chunks are first read
 * into objects and given to the static Check.
 */
using System.Text.Json.Nodes;
using System.Text.RegularExpressions;
using Klavern.Model;
using Klavern.Model.Online;
using Klavern.Scheduling;

namespace Klavern.Tests;

/// <summary>Each case spoils one value of a sound document; the validator has to name exactly that place.</summary>
public partial class ValidatorTests
{
    /// <summary>
    /// The surroundings that the cases are judged against: a time after Now, a stud or quest
    /// missing from these lists, or a horse with a former id is refused.
    /// </summary>
    private static readonly ValidationContext Context = new()
    {
        Now = new BkDateTime(2020, 2, 1),
        StudIds = ["breeding4", "breeding9"],
        QuestIds = ["win_three"],
        FormerHorseIds = ["3"],
    };

    /// <summary>
    /// Sets the limits for the race cases: at most 4 entrants, and a distance of 3, which asks for
    /// three times per result.
    /// </summary>
    private static readonly RaceEvent Race = new()
    {
        Requirements = new RaceRequirements { MaxEntrants = 4 },
        Conditions = new RaceConditions { Distance = 3 },
    };

    /// <summary>
    /// Registers "donkey" as a genome type before the first test runs, so the genome.type case
    /// shows that being registered is not enough for a horse.
    /// </summary>
    static ValidatorTests() => Genes.GenomeDefinition.RegisterGenomeDefinition("donkey", new(2));

    [Fact]
    public void SoundRecordsPass()
    {
        // Walks through the record types themselves, so a newly added type is tested without a
        // change here, provided that its sample document exists.
        foreach (string hunk in DataHunkIDs.RecordTypes.Keys)
            Assert.Empty(new Validator(Context).CheckContent(hunk, SoundHunk(hunk).ToJsonString()));
        Assert.Empty(Validator.Check(Read<RaceResponse>(SoundRace()), Race));
        foreach (var chunk in SoundChunks().Values) Assert.Empty(Validator.Check(chunk()));
    }

    /// <summary>
    /// A C# null removes the member, while the text "null" stores a JSON null. The third argument
    /// is given where the validator names a wider place than the spoilt one, such as the whole
    /// genome for a single bad gene. Among the ids, 2147483648 is one above the largest int, "017"
    /// has a leading zero, "breeding4" belongs to a stud and "3" to a former horse.
    /// </summary>
    [Theory]
    [InlineData("horse_id", "\"0\"")]
    [InlineData("horse_id", "\"2147483648\"")]
    [InlineData("horse_id", "\"017\"")]
    [InlineData("horse_id", "\"breeding4\"")]
    [InlineData("horse_id", "\"3\"")]
    [InlineData("attributes.SPEED.min", "999")]
    [InlineData("attributes.HEART.max", "6000")]
    [InlineData("attributes.TEMPER.value", "3601")]
    [InlineData("attributes.FORM.max", "101")]
    [InlineData("attributes.ENERGY.min", "-1")]
    [InlineData("attributes.WEIGHT.min", "99")]
    [InlineData("attributes.START", null)]
    [InlineData("skills.Mudder", null)]
    [InlineData("skills.Dirt.Name", "\"Grass\"")]
    [InlineData("skills.Dirt.Level", "\"Great\"")]
    [InlineData("grade", "999")]
    [InlineData("adult_age", "0")]
    [InlineData("peak_age", "24")]
    [InlineData("retirement_age", "40")]
    [InlineData("last_raced", "32")]
    [InlineData("last_trained", "32")]
    [InlineData("last_bred", "-2")]
    [InlineData("distance.minValue", "1")]
    [InlineData("distance.maxValue", "13")]
    [InlineData("distance.maxValue", "4")]
    [InlineData("potential", "0.3")]
    [InlineData("genome.type", "\"donkey\"")]
    [InlineData("genome.regions[1].A[0].id", "9", "genome")]
    [InlineData("genome.regions[1].A[1]", "null", "genome")]
    [InlineData("appearance.is_sooty", "false", "appearance")]
    [InlineData("jockey", "-1")]
    [InlineData("running_style", "\"stalker\"")]
    [InlineData("racing_tier", "\"GI\"")]
    [InlineData("racing_status", "\"expired\"")]
    [InlineData("current_age", "null")]
    public void ABadHorseIsRefused(string path, string? value, string? place = null) =>
        AssertRefused(DataHunkIDs.Stable, "horses[0]." + path, value, "horses[0]." + (place ?? path));

    /// <summary>
    /// Some faults lie between two places, and the place argument says which one is blamed. A
    /// retired horse that still has a slot is reported at the slot, but a horse whose slot was
    /// emptied is reported at its racing status. Of two entries with the same id or horse, the
    /// later is named, even when the earlier was spoilt: giving item 0 the id "item2" is reported
    /// at item 1.
    /// </summary>
    [Theory]
    [InlineData("stable", "horses", "[]")]
    [InlineData("stable", "horses[0].racing_status", "\"retired\"", "stable_slots[0].horse")]
    [InlineData("stable", "stable_slots[0]", """{"horse":null,"leasableState":1,"isleased":false,"lease_ends":0}""", "horses[0].racing_status")]
    [InlineData("stable", "stable_slots[1]", """{"horse":"17","leasableState":2,"isleased":false,"lease_ends":0}""", "stable_slots[1].horse")]
    [InlineData("stable", "stable_slots[1].leasableState", "0")]
    [InlineData("stable", "colors.jockey_base_color", "\"red_03\"")]
    [InlineData("stable", "colors.pattern", "\"Shirt_B_99\"")]
    [InlineData("stable", "train_surfaces", "[\"hill\"]")]
    [InlineData("inventory", "inventory_items[1]", """{"id":"item2","item":{"food":"Oats"},"item_type":"food","item_number":1}""", "inventory_items[1].item")]
    [InlineData("inventory", "inventory_items[0].item_number", "0")]
    [InlineData("inventory", "inventory_items[0].id", "\"item2\"", "inventory_items[1].id")]
    [InlineData("inventory", "inventory_items[0].item_type", "\"gachaPack\"")]
    [InlineData("inventory", "inventory_items[0].item.food", "\"FOOD_OATS\"")]
    [InlineData("inventory", "inventory_items[1].item.horseId", "\"breeding5\"")]
    [InlineData("inventory", "abr", "[\"breeding9\"]")]
    [InlineData("inventory", "abr[1]", "\"breeding5\"")]
    [InlineData("game", "tv", "\"v3\"")]
    [InlineData("game", "lastDripTime", "\"2020-02-01T00:00:01Z\"")]
    [InlineData("game", "activeQuests.unheard_of", """{"questStatus":0,"completedCriteriaBlocks":{},"totalStepsComplete":0,"totalStepsRequired":1"""
        + ""","questId":"q","dateTimeAdded":"2020-01-30T00:00:00Z","quest":null}""")]
    [InlineData("inbox", "newGifts[0].src", "null")]
    [InlineData("inbox", "unclaimedGifts[0].playergiftID", "null")]
    [InlineData("inbox", "unclaimedGifts[1].playergiftID", "\"g-1\"")]
    [InlineData("inbox", "unclaimedGifts[0].awards[0].type", "\"jockeyContract\"", "unclaimedGifts[0].awards[0]")]
    [InlineData("inbox", "unclaimedGifts[0].awards[0].data.cash", "-5", "unclaimedGifts[0].awards[0]")]
    public void ABadHunkIsRefused(string hunk, string path, string value, string? place = null) =>
        AssertRefused(hunk, path, value, place ?? path);

    [Theory]
    [InlineData("game", "tut_steps")]
    [InlineData("game", "activeQuests")]
    [InlineData("stable", "horses")]
    [InlineData("stable", "stable_slots")]
    [InlineData("stable", "train_surfaces")]
    [InlineData("inventory", "inventory_items")]
    [InlineData("inventory", "abr")]
    [InlineData("inbox", "unclaimedGifts")]
    [InlineData("inbox", "newGifts")]
    [InlineData("inbox", "collectionProgresses")]
    [InlineData("ledger", "purchaseCounts")]
    [InlineData("onlineActivity", "seasonProgress.subscribedLobbies")]
    public void ACollectionIsNeverNullOrAbsent(string hunk, string path)
    {
        // A JSON null and a missing member are separate inputs, and both must be reported at the
        // same path.
        AssertRefused(hunk, path, "null", path);
        AssertRefused(hunk, path, null, path);
    }

    /// <summary>
    /// A number may be neither null nor absent, and a date without its zone mark is refused.
    /// </summary>
    [Theory]
    [InlineData("game", "cash", "null")]
    [InlineData("game", "nextLoginBonusDate", "\"2020-02-01T00:00:00\"")]
    [InlineData("onlineActivity", "onlineRank", null)]
    public void NumbersAndDatesHaveOneForm(string hunk, string path, string? value) => AssertRefused(hunk, path, value, path);

    /// <summary>
    /// Only the chunk stored under the key is built and checked, and it must give exactly one
    /// violation.
    /// </summary>
    [Theory]
    [InlineData("lbs")]
    [InlineData("dol")]
    [InlineData("rrw")]
    [InlineData("tha")]
    [InlineData("tlb")]
    [InlineData("rlb")]
    [InlineData("sss")]
    public void ASeasonChunkLacksNothing(string key) =>
        Assert.Equal(["season." + key], Validator.Check(SoundChunks(key)[key]()).Select(violation => violation.Path));

    /// <summary>
    /// In the sound race a, b and c finish in this order from posts 3, 2 and 1, with total times of
    /// 36, 37 and 38. So times of 12, 12, 12 put b level with the winner, post 4 lies beyond three
    /// runners, and post 1 for b collides with c, which is the one named.
    /// </summary>
    [Theory]
    [InlineData("results.c", null, "results")]
    [InlineData("results.a.finish", "2")]
    [InlineData("results.b.times", "[12,12,12]")]
    [InlineData("results.a.times", "[12,24]")]
    [InlineData("results.a.times[0]", "6")]
    [InlineData("entrants.a.postPosition", "4")]
    [InlineData("entrants.b.postPosition", "1", "entrants.c.postPosition")]
    [InlineData("entrants.b.horse.horse_id", "\"1\"")]
    [InlineData("entrants.b.horse.grade", "1")]
    [InlineData("entrants.b.colors", "null")]
    [InlineData("userSignature", "\"d\"")]
    public void ABadRaceIsRefused(string path, string? value, string? place = null)
    {
        var race = SoundRace();
        Spoil(race, path, value);
        // Comparing the whole list means that one fault must not cause further violations.
        Assert.Equal(["race." + (place ?? path)], Validator.Check(Read<RaceResponse>(race), Race).Select(violation => violation.Path));
    }

    /// <summary>
    /// The sound race has 3 runners and the limit is 4, so these counts lie just outside on either
    /// side.
    /// </summary>
    [Theory]
    [InlineData(2)]
    [InlineData(5)]
    public void ARaceHasRoomForThreeToItsLimit(int runners) =>
        Assert.Equal(["race.entrants"], Validator.Check(Read<RaceResponse>(SoundRace(runners)), Race).Select(violation => violation.Path));

    private static void AssertRefused(string hunk, string path, string? value, string place)
    {
        var document = SoundHunk(hunk);
        Spoil(document, path, value);
        var violations = new Validator(Context).CheckContent(hunk, document.ToJsonString());
        // Other violations may come along here, since one change can break several rules; on
        // failure all of them are printed.
        Assert.True(violations.Any(violation => violation.Path == $"{hunk}.{place}"), string.Join('\n', violations));
    }

    /// <summary>
    /// Starts from the sample document of the record type. The stable gets a horse whose id is
    /// known to the cases, and the inbox a second gift so that a repeated gift id can be tested.
    /// </summary>
    private static JsonObject SoundHunk(string hunk)
    {
        var document = Documents.Get(DataHunkIDs.RecordTypes[hunk].Name);
        if (hunk == DataHunkIDs.Stable) document["horses"]![0] = SoundHorse(17);
        if (hunk == DataHunkIDs.Inbox) document["unclaimedGifts"]!.AsArray().Add(SecondGift());
        return document;
    }

    private static JsonObject SecondGift()
    {
        var gift = Documents.Get("Gift");
        // Must differ from the id of the first gift, or the sound inbox would be refused.
        gift["playergiftID"] = "g-2";
        return gift;
    }

    private static JsonNode SoundHorse(int id)
    {
        var horse = Documents.Read<Horse>("Horse");
        horse.ID = $"{id}";
        // The appearance is computed from the genome so that the two agree; the is_sooty case
        // depends on this.
        horse.Appearance = HorseAppearance.Of(horse.Genome);
        return JsonNode.Parse(KlavernJson.Write(horse))!;
    }

    /// <summary>
    /// Builds a race with entrants "a", "b" and so on, whose horses have the ids 1, 2 and so on.
    /// The result is consistent for any small number of runners, so the tests for too few and too
    /// many fail on the count alone.
    /// </summary>
    private static JsonObject SoundRace(int runners = 3)
    {
        var race = Documents.Get("RaceResponse");
        race["userSignature"] = "a";
        race["entrants"] = new JsonObject();
        race["results"] = new JsonObject();
        for (int i = 0; i < runners; i++)
        {
            string key = ((char)('a' + i)).ToString();
            var entrant = Documents.Get("RegistrationData");
            // Posts run against the finishing order, so a mix-up of the two numbers can't go
            // unnoticed.
            entrant["postPosition"] = runners - i;
            entrant["horse"] = SoundHorse(i + 1);
            var result = Documents.Get("HorseResult");
            result["finish"] = i + 1;
            // Only the last time differs, which makes each runner one slower in total than the one
            // before.
            result["times"] = new JsonArray(12, 12, 12 + i);
            race["entrants"]![key] = entrant;
            race["results"]![key] = result;
        }
        return race;
    }

    /// <summary>The chunk that holds each key, without the value of the spoilt one.</summary>
    private static Dictionary<string, Func<SeasonStateChunk>> SoundChunks(string? spoilt = null)
    {
        T Chunk<T>()
        {
            var document = Documents.Get("Online." + typeof(T).Name);
            // Only some chunks carry this horse; where present it is replaced by a sound one.
            if (document["ldh"] is not null) document["ldh"] = SoundHorse(17);
            // Has to come after the horse is put in, or spoiling that key would be undone.
            if (spoilt is not null) document[spoilt] = null;
            return Read<T>(document);
        }

        // The values are functions, so a chunk is built only on request. With a spoilt key, only
        // the entry under that key should be called, because each chunk would have the key set to
        // null.
        return new()
        {
            ["lbs"] = Chunk<GlobalSeasonState>,
            ["dol"] = Chunk<GlobalSeasonState>,
            ["rrw"] = Chunk<GlobalSeasonState>,
            ["sss"] = Chunk<GlobalSeasonState>,
            ["tha"] = Chunk<LevelSeasonState>,
            ["tlb"] = Chunk<LeaderboardSeasonState>,
            ["rlb"] = Chunk<LeaderboardSeasonState>,
        };
    }

    /// <summary>
    /// Goes through text, so the tests use the same reader settings as KlavernJson.
    /// </summary>
    private static T Read<T>(JsonObject document) => KlavernJson.Read<T>(document.ToJsonString())!;

    /// <summary>Puts a JSON value at a path like "horses[0].grade"; without a value the member goes.</summary>
    private static void Spoil(JsonObject document, string path, string? value)
    {
        // Splits "horses[0].grade" into "horses", "0" and "grade"; the steps before the last lead
        // to the parent, and a step that is a number is taken as an array index.
        string[] steps = [.. PathStep.Matches(path).Select(match => match.Value)];
        JsonNode parent = steps[..^1].Aggregate((JsonNode)document, (node, step) => int.TryParse(step, out int index) ? node[index]! : node[step]!);
        // Removal works on members of objects only, so a path without a value must not end in an
        // index. In the other branches the text "null" parses to null and is stored as a JSON
        // null, and a new member name is added.
        if (value is null) parent.AsObject().Remove(steps[^1]);
        else if (int.TryParse(steps[^1], out int index)) parent[index] = JsonNode.Parse(value);
        else parent[steps[^1]] = JsonNode.Parse(value);
    }

    [GeneratedRegex(@"\w+")]
    private static partial Regex PathStep { get; }
}
