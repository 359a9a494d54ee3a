using Klavern.Engine.Synthesis;

namespace Klavern;

/// <summary>
/// "Morning walk", one of the stable's songs: four steps to the bar, as a horse walks. The piano goes out, the flute looks over the fields, and both
/// come home together.
/// </summary>
internal static class MorningWalk
{
    private const int Bars = 56, BeatsPerBar = 8;
    private const double Beat = 60 / 92.0 / 2;

    private const string WalkChords = "D A/C# Bm G  D/F# G Em A  D A/C# Bm G  D/F# Em A D";
    private const string WalkOut = """
        A4:2 D5:3 E5:1 F#5:2 | E5:6 C#5:2 | D5:3 C#5:1 B4:2 F#4 | B4:6 -:2 | A4:2 D5:3 E5:1 F#5:2 | G5:4 D5:2 B4 | E5:3 F#5:1 G5:2 E5 | E5:4 C#5:2 -
        """;
    private const string WalkHome = """
        A4:2 D5:3 E5:1 F#5:2 | A5:4 E5 | F#5:3 E5:1 D5:2 B4 | D5:6 B4:2 | A4:2 D5 F#5 D5 | G5:3 F#5:1 E5:4 | E5:2 D5 C#5 A4 | D5:6 -:2
        """;
    private const string WalkHomeBelow = "F#4:8 | E4:4 A4 | D4:4 F#4 | G4:8 | F#4:4 A4 | B4:4 G4 | G4:4 E4 | F#4:6 -:2";

    private const string FieldChords = "Bm F#m G D  Em Bm G A  Bm F#m G D  Em G A D";
    private const string Fields = """
        D5:4 F#5:2 E5 | C#5:6 A4:2 | B4:3 C#5:1 D5:2 G5 | F#5:6 -:2 | G5:5 F#5:1 E5:2 | D5:4 B4 | B4:2 D5 G5 F#5 | E5:6 -:2 |
        D5:4 F#5:2 B5 | A5:6 F#5:2 | G5:3 F#5:1 D5:2 B4 | A4:6 -:2 | B4:2 E5 G5 E5 | D5:3 E5:1 D5:2 B4 | C#5:4 E5 | D5:6 -:2
        """;

    private const string MistChords = "G A Bm D/F#  G D/F# Em Asus";
    private const string Mist = "D5:8 | C#5:8 | B4:4 D5 | A4:8 | B4:4 G4 | F#4:8 | G4:4 B4 | A4:6 -:2";

    private static readonly int[][] Pickings = [[0, 2, 1, 3, 2, 3, 1, 2], [0, 1, 2, 3, 1, 3, 2, 1], [0, 1, 2, 3, 2, 1, 2, 3]];

    public static Tape Play()
    {
        var band = new StableBand(Bars, BeatsPerBar, Beat) { Pickings = Pickings, BassStepsAt = 6 };
        var piano = new Musician(band.Tape, StruckInstruments.FeltPiano, Beat, 161) { Force = 0.6, Gain = 1.15, Pan = 0.18 };
        var flute = new Musician(band.Tape, WindInstruments.WoodenFlute(162), Beat, 162) { Force = 0.4, Gain = 1.3, Pan = -0.25, Looseness = 0.015 };

        band.Accompany(0, "D G D A", hasBass: false, pad: 0);
        band.Accompany(4, WalkChords, hasBass: true, pad: 0.2);
        piano.Play(Melody.Read(WalkOut, BeatsPerBar), At(4));
        piano.Play(Melody.Read(WalkHome, BeatsPerBar), At(12));
        band.Accompany(20, FieldChords, hasBass: true, pad: 0.55);
        flute.Play(Melody.Read(Fields, BeatsPerBar), At(20));
        band.Accompany(36, MistChords, hasBass: false, pad: 0.8);
        piano.Play(Melody.Read(Mist, BeatsPerBar), At(36), 1.1);
        band.Accompany(44, "D A/C# Bm G  D/F# Em A D", hasBass: true, pad: 0.5);
        flute.Play(Melody.Read(WalkHome, BeatsPerBar), At(44));
        piano.Play(Melody.Read(WalkHomeBelow, BeatsPerBar), At(44), 0.8);
        band.Accompany(52, "G D/F# Asus D", hasBass: true, pad: 0.4);
        piano.Play(Melody.Read("B4:4 D5 | A4:8 | G4:4 E4 | F#4:8", BeatsPerBar), At(52), 0.8);
        return band.Finish();
    }

    private static double At(int bar) => bar * BeatsPerBar;
}
