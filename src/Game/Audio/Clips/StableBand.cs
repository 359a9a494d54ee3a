using Klavern.Engine.Synthesis;

namespace Klavern;

/// <summary>The band that accompanies the stable's songs: guitar, bass and strings. The melody is recorded onto the same tape.</summary>
internal sealed class StableBand(int bars, int beatsPerBar, double beat)
{
    private const double LastChordRings = 3;

    private readonly Tape _guitar = new(bars * beatsPerBar * beat + LastChordRings);

    public Tape Tape { get; } = new(bars * beatsPerBar * beat + LastChordRings);

    /// <summary>
    /// The guitar's picking patterns: which of four strings is plucked on each beat. Two take turns by eight bars, the third is for every fourth bar.
    /// </summary>
    public required int[][] Pickings { get; init; }

    /// <summary>The beat of every second bar at which the bass leads over to the next.</summary>
    public required int BassStepsAt { get; init; }

    /// <param name="pad">How strong the strings are, from 0 to 1.</param>
    public void Accompany(int firstBar, string signs, bool hasBass, double pad)
    {
        var chords = Chord.Read(signs);
        var guitar = new Musician(_guitar, StringInstruments.Guitar(firstBar), beat, 143 + firstBar) { Force = 0.5, Gain = 0.7, Pan = -0.12 };
        var bass = new Musician(Tape, StringInstruments.Bass(firstBar), beat, 144 + firstBar) { Force = 0.6, Gain = 0.65 };
        var left = new Musician(Tape, StringInstruments.Pad(0.1), beat, 145) { Force = 0.11 * pad, Pan = -0.75 };
        var right = new Musician(Tape, StringInstruments.Pad(0.6), beat, 146) { Force = 0.11 * pad, Pan = 0.75 };
        for (int i = 0; i < chords.Length; i++)
        {
            double bar = (firstBar + i) * beatsPerBar;
            Pluck(guitar, chords[i], bar, Pickings[i % 4 == 3 ? 2 : firstBar / 8 % 2]);
            if (hasBass)
            {
                bass.Play(chords[i].BassFrom(31), bar, beatsPerBar * 0.6);
                if (i % 2 == 1) bass.Play(chords[i].BassFrom(31), bar + BassStepsAt, 1.8, 0.7);
            }
            if (pad == 0) continue;
            foreach (int key in chords[i].Above(55, 3))
            {
                left.Play(key, bar, beatsPerBar);
                right.Play(key, bar, beatsPerBar);
            }
        }
    }

    public Tape Finish() => _guitar.InGuitarBody().Add(Tape).In(new Hall(1.7, 3600, 1), 0.2).FadeOut(LastChordRings);

    private void Pluck(Musician guitar, Chord chord, double bar, int[] picking)
    {
        int[] strings = [chord.BassFrom(40), .. chord.Above(52, 3)];
        for (int at = 0; at < beatsPerBar; at++)
            guitar.Play(strings[picking[at]], bar + at, beatsPerBar - at + 0.5, at == 0 ? 1.15 : at == beatsPerBar / 2 ? 0.95 : 0.75);
    }
}
