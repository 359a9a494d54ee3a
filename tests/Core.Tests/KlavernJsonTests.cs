/*
 * Checks how KlavernJson writes objects, reads them back and refuses incomplete ones, using two
 * private sample classes. Expected JSON is compared as a whole string, so member order, number
 * formats and escaping all count. Record covers naming, private members and special types, while
 * Strict covers the [Required] variants. The remap test builds its own options on top of
 * KlavernJson.Options and watches the log through RecordedLog.
 */
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;

namespace Klavern.Tests;

public class KlavernJsonTests
{
    private enum Size { Small, Large }

    /// <summary>
    /// The getter-only Double stays out of the JSON and gives the tests their view of the private
    /// Hidden.
    /// </summary>
    private sealed class Record
    {
        [JsonPropertyName("n")] public string? Name { get; set; }
        [JsonInclude, JsonPropertyName("secret")] private int Hidden { get; set; }
        public Size Size { get; set; }
        public OrderedDictionary<Size, uint>? Counts { get; set; }
        public TimeSpan Wait { get; set; }
        public DateTime Due { get; set; }
        public JsonObject? Document { get; set; }
        public int Double => Hidden * 2;
    }

    private sealed class Strict
    {
        [Required] public string? Always { get; set; }
        [Required(MayBeNull = true)] public string? Present { get; set; }
        [Required(MayBeAbsent = true)] public string? NotNull { get; set; } = "default";
    }

    [Fact]
    public void RecordsReadBackAsTheyWereWritten()
    {
        const string json = """{"n":"Žofie","secret":4,"Size":1,"Counts":{"Large":2,"Small":1}"""
            + ""","Wait":"1.02:03:04.5000000","Due":"2020-01-31T12:00:00Z","Document":{"any":[1,null]}}""";
        var record = KlavernJson.Read<Record>(json)!;

        Assert.Equal(8, record.Double);
        Assert.Equal(new TimeSpan(1, 2, 3, 4, 500), record.Wait);
        // The round trip holds only if Ž stays unescaped, Size is a number as a value but a name
        // as a dictionary key, and Counts keeps Large before Small.
        Assert.Equal(json, KlavernJson.Write(record));
    }

    [Fact]
    public void KeysMatchInAnyCaseAndWhatIsMissingOrUnknownDoesNoHarm()
    {
        var record = KlavernJson.Read<Record>("""{"SIZE":1,"unknown":[{}]}""")!;
        Assert.Equal(Size.Large, record.Size);
        Assert.Equal("""{"n":null,"secret":0,"Size":1,"Counts":null,"Wait":"00:00:00","Due":"0001-01-01T00:00:00Z","Document":null}""",
            KlavernJson.Write(record));
    }

    [Theory]
    [InlineData("""{"Always":"a","Present":null}""", true)]
    [InlineData("""{"Always":null,"Present":null}""", false)]
    [InlineData("""{"Present":null}""", false)]
    [InlineData("""{"Always":"a"}""", false)]
    [InlineData("""{"Always":"a","Present":null,"NotNull":null}""", false)]
    public void RequiredMembersComeInThreeStrengths(string json, bool isReadable)
    {
        // An absent NotNull keeps its initializer, while the last case shows that an explicit null
        // is refused.
        if (isReadable) Assert.Equal("default", KlavernJson.Read<Strict>(json)!.NotNull);
        else Assert.Throws<JsonException>(() => KlavernJson.Read<Strict>(json));
    }

    [Fact]
    public void WhatCouldNotBeReadIsNotWritten()
    {
        Assert.Throws<JsonException>(() => KlavernJson.Write(new Strict()));
        Assert.Equal("""{"Always":"a","Present":null,"NotNull":"default"}""", KlavernJson.Write(new Strict { Always = "a" }));
    }

    [Fact]
    public void OldKeysLeadToPresentMembers()
    {
        using var log = new RecordedLog();
        // The options are copied because a serializer locks them at first use, and the converter
        // must not reach the shared ones.
        var options = new JsonSerializerOptions(KlavernJson.Options)
        {
            Converters = { new RemapConverter<Record>(new Dictionary<string, string> { ["title"] = "n" }) },
        };
        var record = JsonSerializer.Deserialize<Record>("""{"title":"Old","Size":1,"other":2}""", options)!;

        Assert.Equal(("Old", Size.Large), (record.Name, record.Size));
        // Only the mapped key is logged; "other" is skipped silently.
        Assert.Equal(["warning: Mapped improper field: 'title' to 'n' for deserialization of type 'Record'"], log.Lines);
        // Remapping affects reading alone, so both ways of writing agree.
        Assert.Equal(KlavernJson.Write(record), JsonSerializer.Serialize(record, options));
    }

    [Fact]
    public void ACloneSharesNothing()
    {
        var record = new Record { Counts = new() { [Size.Small] = 1 } };
        var clone = BkUtils.Clone(record);
        // A dictionary shared with the clone would carry this 2 back into record.
        clone.Counts![Size.Small] = 2;
        Assert.Equal(1u, record.Counts[Size.Small]);
    }
}
