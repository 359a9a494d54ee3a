/*
 * Checks that the wire records read their JSON documents and write them back with nothing lost or
 * added. Document names come from Documents, and each one is matched to a record type by
 * reflection, so a new document is tested as soon as it is in the file. The other tests cover
 * single rules: alternative keys, required values and defaults.
 */
using System.Text.Json;
using System.Text.Json.Nodes;
using Klavern.Model;

namespace Klavern.Tests;

public class WireRecordTests
{
    /// <summary>
    /// Static classes drop out as well, because the runtime treats them as abstract.
    /// </summary>
    private static readonly Type[] Records =
        [.. typeof(Horse).Assembly.GetExportedTypes()
            .Where(type => type.Namespace!.StartsWith("Klavern.Model", StringComparison.Ordinal) && !type.IsAbstract && !type.IsEnum && !type.IsInterface)];

    public static TheoryData<string> RecordNames => [.. Documents.Names.Where(name => name != "genome")];

    [Theory, MemberData(nameof(RecordNames))]
    public void DocumentsReadAndWriteBackUnchanged(string name)
    {
        // A name is first sought under Klavern.Model and then directly under Klavern. If neither
        // has it, the type is null and deserializing throws, so a document must be named exactly
        // like its record.
        var type = Records.SingleOrDefault(record => record.FullName == "Klavern.Model." + name) ?? typeof(Gift).Assembly.GetType("Klavern." + name)!;
        var document = Documents.Get(name);
        var record = JsonSerializer.Deserialize(document.ToJsonString(), type, KlavernJson.Options);
        var written = JsonSerializer.SerializeToNode(record, type, KlavernJson.Options);

        // DeepEquals ignores the order of keys, but a key that is missing or extra fails the test.
        // The message shows both texts.
        Assert.True(JsonNode.DeepEquals(document, written), $"{document.ToJsonString()}\n{written!.ToJsonString(KlavernJson.Options)}");
    }

    [Fact]
    public void SeasonCommandsAreFoundUnderEitherKey()
    {
        foreach (string key in new[] { "UpdateCommands", "updateCommands" })
        {
            var reply = KlavernJson.Read<JoinLobbyResponse>($$"""{"{{key}}":[{"tar":"levelSeasonState"}]}""")!;
            Assert.Equal("levelSeasonState", reply.UpdateCommands!.Single().UpdateTarget);
        }
    }

    /// <summary>
    /// The key is present but null, and that is refused too.
    /// </summary>
    [Fact]
    public void AMonthAdvanceMustBringItsTimeStamps() =>
        Assert.Throws<JsonException>(() => KlavernJson.Read<AdvanceMonthRequest>("""{"tut_steps":[],"updateTimestamps":null}"""));

    [Fact]
    public void AQuestJustBegunNeedsOnlyItsId()
    {
        // Status 1 reads as Complete, and the missing step counts become 0 of 1. The missing date
        // must still come out as UTC.
        var progress = KlavernJson.Read<QuestProgress>("""{"questId":"q","questStatus":1}""")!;
        Assert.Equal(("q", QuestStatus.Complete, 0, 1), (progress.QuestId, progress.Status, progress.TotalStepsComplete, progress.TotalStepsRequired));
        Assert.Empty(progress.CompletedCriteriaBlocks);
        Assert.Equal(DateTimeKind.Utc, progress.DateTimeAdded.Kind);
        Assert.Throws<JsonException>(() => KlavernJson.Read<Quest>("""{"id":"q","infoshort":"s","infolong":"l","awards":[]}"""));
    }

    /// <summary>
    /// A number written as text is not converted: "5" is refused just like -1 and null.
    /// </summary>
    [Theory]
    [InlineData("""{"value":-1}""")]
    [InlineData("""{"value":"5"}""")]
    [InlineData("""{"value":null}""")]
    public void AValueOfTheWrongKindMakesTheRecordUnreadable(string json) =>
        Assert.Throws<JsonException>(() => KlavernJson.Read<Horse>(json));
}
