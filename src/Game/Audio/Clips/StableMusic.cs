using Klavern.Engine.Synthesis;

namespace Klavern;

/// <summary>The stable's music: two songs, and a rest after each, so that nobody hears the same one all evening.</summary>
internal static class StableMusic
{
    private const double Rest = 25;

    private static readonly Func<Tape>[] Songs = [EveningFeed.Play, MorningWalk.Play];

    /// <summary>Synthesises one song after the other, which takes time but little memory.</summary>
    public static Tape Play()
    {
        var songs = Songs.Select(play => play()).ToList();
        var tape = new Tape(songs.Sum(song => song.Seconds + Rest), loops: true);
        double at = 0;
        foreach (var song in songs)
        {
            tape.Add(song, at);
            at += song.Seconds + Rest;
        }
        return tape;
    }
}
