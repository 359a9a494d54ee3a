using Klavern.Engine.Synthesis;

namespace Klavern;

/// <summary>Plays notes onto a tape as people do: never quite on the beat, never twice with the same force.</summary>
internal sealed class Musician(Tape tape, Instrument instrument, double beatSeconds, int seed)
{
    private readonly Random _random = new(seed);

    public double Pan { get; init; }
    public double Force { get; init; } = 0.7;

    /// <summary>Changes the loudness without changing how the instrument is played.</summary>
    public double Gain { get; init; } = 1;

    /// <summary>How much of its length a note sounds.</summary>
    public double Hold { get; init; } = 1;

    /// <summary>Seconds by which a note may come early or late.</summary>
    public double Looseness { get; init; } = 0.008;

    public void Play(IEnumerable<Note> notes, double fromBeat = 0, double force = 1, int transposed = 0)
    {
        foreach (var note in notes) Play(note.Key + transposed, fromBeat + note.Beat, note.Beats, force);
    }

    public void Play(int key, double beat, double beats, double force = 1)
    {
        double strength = Math.Clamp(Force * force * (1 + 0.12 * (_random.NextDouble() - 0.5)), 0.05, 1);
        double at = beat * beatSeconds + (_random.NextDouble() * 2 - 1) * Looseness;
        tape.Add(instrument(key, beats * beatSeconds * Hold, strength), at, Gain, Pan);
    }
}
