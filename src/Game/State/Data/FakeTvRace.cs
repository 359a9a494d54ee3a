using Klavern.Engine;

namespace Klavern;

/// <summary>The race that the television shows while none is live: the event, the server's answer, and what decided it, as JSON.</summary>
public sealed record FakeTvRace(string FakeOfflineRaceEvent, string FakeRaceResponse, string FakeStrongestEffect)
{
    public static FakeTvRace Read() => new(TextOf("event.json"), TextOf("reply.json"), TextOf("effect.txt"));

    private static string TextOf(string file) => File.ReadAllText(ContentFolder.File(Path.Combine("featured-race", file)));
}
