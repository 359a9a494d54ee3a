/*
 * Checks that quests are read from and written to a "quests" list inside a "quests" object, and
 * that a bare list is refused.
 */
using System.Text.Json;
using Klavern.Configuration;

namespace Klavern.Tests;

public class QuestsConfigurationTests
{
    private const string Quest = """{"id":"q","infoshort":"S","infolong":"L","awards":[],"criteria":[]}""";

    [Fact]
    public void QuestsStandInAContainerOfTheirOwn()
    {
        // The spaces keep the closing braces apart, since two together would end an interpolation.
        var configuration = KlavernJson.Read<QuestsConfiguration>($$"""{"questlists":[],"quests":{"quests":[{{Quest}}] } }""")!;

        Assert.Equal("q", Assert.Single(configuration.Quests).ID);
        Assert.Equal("q", Assert.Single(KlavernJson.Read<QuestsConfiguration>(KlavernJson.Write(configuration))!.Quests).ID);
        Assert.Throws<JsonException>(() => KlavernJson.Read<QuestsConfiguration>($$"""{"questlists":[],"quests":[{{Quest}}]}"""));
    }
}
