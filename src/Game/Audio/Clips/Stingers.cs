using Klavern.Engine.Synthesis;

namespace Klavern;

/// <summary>Short phrases of the band that closes a race or opens a broadcast.</summary>
internal static class Stingers
{
    private const double Beat = 0.42;
    private static readonly Hall Stage = new(1.6, 4200, 1.1);

    public static Tape Win()
    {
        var tape = new Tape(4.6);
        AddTrumpets(tape, "A4:0.5 A4:0.25 A4 D5:0.5 F5 E5:0.25 E5 G5:0.5 F#5 A5:3.5", 0.85);
        AddChords(tape, "Bb C D", [(0, 2), (2, 1), (3, 3.5)], 0.8);
        tape.Add(StruckInstruments.Timpani(38, 1, 0.9), 3 * Beat).Add(StruckInstruments.Cymbal(0.8, 2.4, new Random(131)), 3 * Beat, 0.6, 0.2);
        return tape.In(Stage, 0.3).FadeOut(1.2);
    }

    /// <summary>The phrase after a lost race. It does not mock: the horse has run its best.</summary>
    public static Tape Lose()
    {
        var tape = new Tape(4.2);
        new Musician(tape, WindInstruments.WoodenFlute(132), Beat, 132) { Force = 0.6 }.Play(Melody.Read("B4:1.5 Bb4 A4:3.5"));
        AddPad(tape, "G Gm D/A", [(0, 1.5), (1.5, 1.5), (3, 3)], 0.55);
        foreach (var (beat, key) in (ReadOnlySpan<(double, int)>)[(0, 55), (0.5, 62), (1.5, 55), (2, 58), (3, 50), (3.5, 57), (4, 62)])
            tape.Add(StruckInstruments.FeltPiano(key, 1.5, 0.5), beat * Beat, 0.6, -0.2);
        return tape.In(Stage, 0.3).FadeOut(1.3);
    }

    /// <summary>The head of the broadcast's theme, out of a drum roll.</summary>
    public static Tape Broadcast()
    {
        var random = new Random(133);
        var tape = new Tape(6.2);
        for (int i = 0; i < 20; i++) tape.Add(StruckInstruments.Timpani(38, 1, 0.15 + 0.03 * i), i * 0.045, 0.5);
        tape.Add(WhooshSounds.Pass(0.9, 400, 3200, 0.85, 134), 0.02, 0.5);
        var band = new Tape(5.3);
        AddTrumpets(band, "D5:1.5 A4:0.5 D5:1 E5 F5:0.5 E5 G5:1 A5:4", 0.85);
        AddChords(band, "D C Bb/F C D", [(0, 2), (2, 2), (4, 1), (5, 1), (6, 4)], 0.85);
        foreach (double beat in (ReadOnlySpan<double>)[0, 2, 4, 5, 6]) band.Add(StruckInstruments.Timpani(beat == 6 ? 38 : 45, 1, 0.8), beat * Beat, 0.9);
        band.Add(StruckInstruments.Cymbal(0.8, 2, random), gain: 0.5, pan: -0.3).Add(StruckInstruments.Cymbal(0.9, 2.5, random), 6 * Beat, 0.6, 0.3);
        return tape.Add(band, 0.9).In(Stage, 0.28).FadeOut(1.3);
    }

    public static Tape Toaster()
    {
        var tape = new Tape(2);
        AddTrumpets(tape, "D5:0.5 A4:0.25 D5 A5:1.5", 0.6);
        AddChords(tape, "D", [(1, 1.5)], 0.5);
        return tape.Add(StruckInstruments.Marimba(86, 1, 0.6), Beat, 0.5).In(Stage, 0.25).FadeOut(0.7);
    }

    private static void AddTrumpets(Tape tape, string melody, double force)
    {
        var notes = Melody.Read(melody);
        new Musician(tape, WindInstruments.Trumpet, Beat, 135) { Force = force, Pan = -0.1, Hold = 0.92, Looseness = 0.003 }.Play(notes);
        new Musician(tape, WindInstruments.Trumpets(0.3), Beat, 136) { Force = force * 0.7, Pan = 0.3, Hold = 0.92, Looseness = 0.006 }.Play(notes);
    }

    private static void AddChords(Tape tape, string signs, ReadOnlySpan<(double Beat, double Beats)> places, double force)
    {
        var chords = Chord.Read(signs);
        var left = new Musician(tape, WindInstruments.Horns(0.1), Beat, 137) { Force = force * 0.55, Pan = -0.5, Hold = 0.95 };
        var right = new Musician(tape, WindInstruments.Horns(0.6), Beat, 138) { Force = force * 0.55, Pan = 0.5, Hold = 0.95 };
        for (int i = 0; i < chords.Length; i++)
        {
            foreach (int key in chords[i].Above(57, 3))
            {
                left.Play(key, places[i].Beat, places[i].Beats);
                right.Play(key, places[i].Beat, places[i].Beats);
            }
            left.Play(chords[i].BassFrom(38), places[i].Beat, places[i].Beats, 1.3);
        }
    }

    private static void AddPad(Tape tape, string signs, ReadOnlySpan<(double Beat, double Beats)> places, double force)
    {
        var chords = Chord.Read(signs);
        for (int i = 0; i < chords.Length; i++)
        {
            foreach (int key in chords[i].Above(55, 3))
            {
                tape.Add(StringInstruments.Pad(0.1)(key, places[i].Beats * Beat, force), places[i].Beat * Beat, 0.5, -0.7);
                tape.Add(StringInstruments.Pad(0.6)(key, places[i].Beats * Beat, force), places[i].Beat * Beat, 0.5, 0.7);
            }
        }
    }
}
