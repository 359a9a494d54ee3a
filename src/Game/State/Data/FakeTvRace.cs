namespace Klavern;

/// <summary>The race that the television shows while none is live: the event, the server's answer, and what decided it, as JSON.</summary>
public sealed record FakeTvRace(string FakeOfflineRaceEvent, string FakeRaceResponse, string FakeStrongestEffect);
