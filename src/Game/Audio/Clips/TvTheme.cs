using Klavern.Engine.Synthesis;

namespace Klavern;

/// <summary>
/// "Home straight", the broadcast's theme: trumpets over strings that gallop. Two themes, a light middle part to read
/// results by, a quiet march for horns, and the way back up.
/// </summary>
internal static class TvTheme
{
    private const int Bars = 76, BeatsPerBar = 4;
    private const double Beat = 60 / 138.0;

    private const string ThemeChords = "D C G D  Bm G Asus A  D C G D  Bm G A D";
    private const string Theme = """
        D5:1.5 A4:0.5 D5:1 E5 | E5:1.5 D5:0.5 C5:1 G4 | B4:1.5 G4:0.5 B4:1 D5 | A4:3 A4:0.5 B4 |
        D5:1.5 B4:0.5 D5:1 E5 | F#5:1.5 E5:0.5 D5:2   | E5:1.5 D5:0.5 E5:1 D5 | E5:3 -:1 |
        D5:1.5 A4:0.5 D5:1 E5 | E5:1.5 D5:0.5 C5:1 G4 | B4:1.5 G4:0.5 B4:1 D5 | A4:3 A4:0.5 B4 |
        D5:1.5 B4:0.5 D5:1 E5 | F#5:1.5 E5:0.5 G5:2   | F#5:1 E5 C#5 E5       | D5:3 -:1
        """;

    private const string BendChords = "Bb C D D  Bb C Asus A";
    private const string Bend = "D5:3 F5:1 | E5:3 C5:1 | D5:1.5 E5:0.5 F#5:2 | A5:3 -:1 | D5:3 F5:1 | G5:2 E5 | E5:2 D5 | C#5:4";

    private const string ResultsChords = "G A Bm D/F#  G A D D";

    private const string MarchChords = "Bm G D A  Bm G Em A";
    private const string March = "F#4:2 B4 | A4:1 G4 D4:2 | F#4:2 A4 | E4:4 | F#4:2 B4 | D5:1.5 C#5:0.5 B4:2 | G4:1 B4 E5:2 | C#5:4";

    private const string Finish = "D5:1.5 F5:0.5 D5:1 F5 | E5:1.5 G5:0.5 E5:1 G5 | F#5:3 A4:0.5 A4 | D5:3 -:1";

    public static Tape Play()
    {
        var tape = new Tape(Bars * BeatsPerBar * Beat, loops: true);
        var drums = new Drums(tape);
        var trumpet = new Musician(tape, WindInstruments.Trumpet, Beat, 151) { Force = 0.62, Gain = 0.7, Pan = -0.08, Hold = 0.92, Looseness = 0.004 };
        var trumpets = new Musician(tape, WindInstruments.Trumpets(0.3), Beat, 152) { Force = 0.4, Pan = 0.3, Hold = 0.92 };
        var horns = new Musician(tape, WindInstruments.Horns(0.2), Beat, 153) { Force = 0.5, Pan = -0.35 };
        var violins = new Musician(tape, StringInstruments.Legato(0.4), Beat, 154) { Force = 0.4, Pan = -0.4 };

        Gallop(0, "D D C G", 0.8);
        drums.Play(0, 4, Drums.Style.Opening);

        Gallop(4, ThemeChords, 1);
        drums.Play(4, 16, Drums.Style.Full);
        Fanfare(4);

        Gallop(20, BendChords, 0.8);
        drums.Play(20, 8, Drums.Style.Half);
        violins.Play(Melody.Read(Bend, BeatsPerBar), At(20));
        horns.Play(Melody.Read(Bend, BeatsPerBar), At(20), transposed: -12);

        Gallop(28, ResultsChords, 0.5);
        drums.Play(28, 8, Drums.Style.Light);
        PlayResults(tape, 28, Chord.Read(ResultsChords));

        Gallop(36, MarchChords, 0.65);
        drums.Play(36, 8, Drums.Style.Half);
        horns.Play(Melody.Read(March, BeatsPerBar), At(36), 1.2);

        Gallop(44, "G A Bb C", 0.9);
        drums.Play(44, 4, Drums.Style.Opening);
        violins.Play(Melody.Read("D5:2 B4 | E5:2 C#5 | F5:2 D5 | G5:2 E5", BeatsPerBar), At(44));

        Gallop(48, ThemeChords, 1);
        drums.Play(48, 16, Drums.Style.Full);
        Fanfare(48);
        horns.Play(Melody.Read(Theme, BeatsPerBar), At(48), 0.7, -12);

        Gallop(64, BendChords, 0.9);
        drums.Play(64, 8, Drums.Style.Full);
        violins.Play(Melody.Read(Bend, BeatsPerBar), At(64), 1.1);
        trumpets.Play(Melody.Read(Bend, BeatsPerBar), At(64));

        Gallop(72, "Bb C D D", 1);
        drums.Play(72, 4, Drums.Style.Half);
        trumpet.Play(Melody.Read(Finish, BeatsPerBar), At(72));
        trumpets.Play(Melody.Read(Finish, BeatsPerBar), At(72));

        return tape.In(new Hall(1.4, 4500, 1), 0.2);

        void Gallop(int bar, string signs, double force) => PlayGallop(tape, bar, Chord.Read(signs), force);
        void Fanfare(int bar)
        {
            trumpet.Play(Melody.Read(Theme, BeatsPerBar), At(bar));
            trumpets.Play(Melody.Read(Theme, BeatsPerBar), At(bar));
        }
    }

    private static double At(int bar) => bar * BeatsPerBar;

    /// <summary>The rhythm of hooves on every beat: long, short, short.</summary>
    private static void PlayGallop(Tape tape, int firstBar, Chord[] chords, double force)
    {
        var high = new Musician(tape, StringInstruments.Staccato(0.1), Beat, 155 + firstBar) { Force = 0.34 * force, Gain = 2.2, Pan = -0.5 };
        var middle = new Musician(tape, StringInstruments.Staccato(0.6), Beat, 156 + firstBar) { Force = 0.34 * force, Gain = 2.2, Pan = 0.45 };
        var bass = new Musician(tape, StringInstruments.Bass(firstBar), Beat, 157 + firstBar) { Force = 0.75 * force, Gain = 0.65 };
        for (int i = 0; i < chords.Length; i++)
        {
            int[] tones = chords[i].Above(62, 3), low = chords[i].Above(50, 3);
            for (int beat = 0; beat < BeatsPerBar; beat++)
            {
                double at = At(firstBar + i) + beat;
                int top = beat % 2 == 0 ? 2 : 1;
                high.Play(tones[top], at, 0.5, 1.15);
                high.Play(tones[0], at + 0.5, 0.25, 0.75);
                high.Play(tones[0], at + 0.75, 0.25, 0.85);
                middle.Play(low[beat % 2], at, 0.5, 1.15);
                middle.Play(low[2], at + 0.5, 0.25, 0.7);
                middle.Play(low[2], at + 0.75, 0.25, 0.8);
            }
            int root = chords[i].BassFrom(33);
            bass.Play(root, At(firstBar + i), 1.4, 1.1);
            bass.Play(root, At(firstBar + i) + 1.5, 0.5, 0.8);
            bass.Play(root, At(firstBar + i) + 2, 1.4);
            bass.Play(root + 12, At(firstBar + i) + 3.5, 0.5, 0.7);
        }
    }

    private static void PlayResults(Tape tape, int firstBar, Chord[] chords)
    {
        var marimba = new Musician(tape, StruckInstruments.Marimba, Beat, 158) { Force = 0.5, Gain = 1.4, Pan = 0.2 };
        int[] figure = [0, 2, 1, 2, 3, 2, 1, 2];
        for (int i = 0; i < chords.Length; i++)
        {
            int[] tones = chords[i].Above(66, 4);
            for (int step = 0; step < figure.Length; step++) marimba.Play(tones[figure[step]], At(firstBar + i) + step * 0.5, 0.5, step % 4 == 0 ? 1.1 : 0.8);
        }
    }

    private sealed class Drums(Tape tape)
    {
        private readonly Random _random = new(159);

        public enum Style { Light, Half, Full, Opening }

        public void Play(int firstBar, int bars, Style style)
        {
            if (style != Style.Light)
            {
                tape.Add(StruckInstruments.Cymbal(0.6, 2.2, _random), At(firstBar) * Beat, 0.4, 0.35);
                tape.Add(StruckInstruments.Timpani(38, 1, 0.8), At(firstBar) * Beat, 0.6);
            }
            for (int bar = firstBar; bar < firstBar + bars; bar++)
            {
                KeepTime(bar);
                if (style == Style.Opening) Roll(bar, 0.25 + 0.12 * (bar - firstBar));
                else
                {
                    PlayBeat(bar, style);
                    if (bar == firstBar + bars - 1 && style != Style.Light) Close(bar);
                }
            }
        }

        private void KeepTime(int bar)
        {
            for (int half = 0; half < 8; half++)
                Hit(StruckInstruments.HiHat(half % 2 == 0 ? 0.6 : 0.4, half == 7 ? 0.12 : 0.05, _random), bar, half * 0.5, 1.1, -0.3);
        }

        private void Roll(int bar, double force)
        {
            for (int sixteenth = 0; sixteenth < 16; sixteenth++)
                if (sixteenth % 4 != 1) Hit(StruckInstruments.Snare(force + (sixteenth % 4 == 0 ? 0.12 : 0), _random), bar, sixteenth * 0.25, 0.7, 0.1);
        }

        private void PlayBeat(int bar, Style style)
        {
            Hit(StruckInstruments.BassDrum(0.7), bar, 0, 0.8);
            if (style == Style.Light) return;
            Hit(StruckInstruments.Snare(0.7, _random), bar, style == Style.Full ? 1 : 2, 0.8, 0.05);
            if (style != Style.Full) return;
            Hit(StruckInstruments.BassDrum(0.55), bar, 1.5, 0.75);
            Hit(StruckInstruments.BassDrum(0.65), bar, 2, 0.8);
            Hit(StruckInstruments.Snare(0.75, _random), bar, 3, 0.8, 0.05);
            Hit(StruckInstruments.Snare(0.2, _random), bar, 3.75, 0.7, 0.05);
        }

        /// <summary>Three quick strokes lead over to the next part.</summary>
        private void Close(int bar)
        {
            for (int i = 0; i < 3; i++) Hit(StruckInstruments.Snare(0.45 + 0.12 * i, _random), bar, 3.25 + 0.25 * i, 0.7, 0.05);
        }

        private void Hit(float[] sound, int bar, double beat, double gain, double pan = 0) => tape.Add(sound, (At(bar) + beat) * Beat, gain, pan);
    }
}
