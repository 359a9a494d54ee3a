using Klavern.Engine.Synthesis;

namespace Klavern;

/// <summary>
/// "Evening feed", one of the stable's songs: an ambling six-eight for guitar, felt piano and wooden flute. It has three melodies and an interlude.
/// </summary>
internal static class EveningFeed
{
    private const int Bars = 80, BeatsPerBar = 6;
    private const double Beat = 60 / 56.0 / 3;

    private const string SongChords = "G D/F# Em C  G/B Am Dsus D  G D/F# Em C  G/B C D G";
    private const string SongBeginning = """
        B4:2 A4:1 B4:2 D5:1 | A4:4 F#4:2 | G4:2 F#4:1 G4:2 B4:1 | E4:5 -:1 | D4:2 G4:1 B4:2 A4:1 | C5:3 B4:2 A4:1 | G4:3 A4:3 | A4:4 -:2
        """;
    private const string SongEnd = """
        B4:2 A4:1 B4:2 D5:1 | A4:3 D5:3 | E5:3 D5:2 B4:1 | C5:2 B4:1 G4:3 | D5:3 B4:2 G4:1 | A4:2 B4:1 C5:3 | B4:2 A4:1 F#4:2 A4:1 | G4:5 -:1
        """;
    private const string SongEndDescant = "D5:6 | D5:3 F#5:3 | G5:6 | E5:3 G5:3 | G5:3 D5:3 | E5:6 | D5:3 C5:3 | B4:5 -:1";

    private const string MeadowChords = "Em Bm C G  Am Em C D  Em Bm C G/B  Am D G G";
    private const string Meadow = """
        E5:3 G5:2 F#5:1 | D5:5 -:1 | E5:2 D5:1 C5:2 E5:1 | D5:3 B4:3 | C5:2 B4:1 A4:2 C5:1 | B4:3 G4:3 | A4:2 G4:1 E4:2 G4:1 | A4:5 -:1 |
        E5:3 G5:2 F#5:1 | F#5:2 E5:1 D5:3 | E5:2 F#5:1 G5:3 | D5:3 B4:3 | C5:3 E5:2 D5:1 | C5:2 B4:1 A4:2 F#4:1 | G4:6 | -:6
        """;

    private const string InterludeChords = "C G/B Am G  F C Dsus D";
    private const string Interlude = "E5:6 | D5:6 | C5:3 E5:3 | D5:6 | C5:3 A4:3 | G4:6 | G4:3 A4:3 | A4:5 -:1";

    private const string TalkChords = "Em C G D  Em C Am D";
    private const string FluteAsks = "B4:2 E5:1 G5:3 | E5:4 -:2 | -:6 | - | G5:2 F#5:1 E5:3 | E5:3 C5:2 -:1";
    private const string PianoAnswers = "-:6 | - | D5:2 B4:1 G4:3 | A4:4 -:2 | -:6 | - | C5:2 B4:1 A4:2 C5:1 | A4:5 -:1";

    private static readonly int[][] Pickings = [[0, 1, 2, 3, 2, 1], [0, 2, 3, 1, 3, 2], [0, 1, 3, 2, 3, 1]];

    public static Tape Play()
    {
        var band = new StableBand(Bars, BeatsPerBar, Beat) { Pickings = Pickings, BassStepsAt = 4 };
        var piano = new Musician(band.Tape, StruckInstruments.FeltPiano, Beat, 141) { Force = 0.6, Gain = 1.1, Pan = 0.18 };
        var flute = new Musician(band.Tape, WindInstruments.WoodenFlute(142), Beat, 142) { Force = 0.4, Gain = 1.3, Pan = -0.25, Looseness = 0.015 };

        band.Accompany(0, "G Em C D", hasBass: false, pad: 0);
        band.Accompany(4, SongChords, hasBass: true, pad: 0);
        piano.Play(Melody.Read(SongBeginning, BeatsPerBar), At(4));
        piano.Play(Melody.Read(SongEnd, BeatsPerBar), At(12));
        band.Accompany(20, MeadowChords, hasBass: true, pad: 0.5);
        flute.Play(Melody.Read(Meadow, BeatsPerBar), At(20));
        band.Accompany(36, InterludeChords, hasBass: false, pad: 0.8);
        piano.Play(Melody.Read(Interlude, BeatsPerBar), At(36), 1.1);
        band.Accompany(44, SongChords, hasBass: true, pad: 0.55);
        piano.Play(Melody.Read(SongBeginning, BeatsPerBar), At(44));
        flute.Play(Melody.Read(SongEnd, BeatsPerBar), At(52));
        piano.Play(Melody.Read(SongEndDescant, BeatsPerBar), At(52), 0.75);
        band.Accompany(60, TalkChords, hasBass: false, pad: 0.45);
        flute.Play(Melody.Read(FluteAsks, BeatsPerBar), At(60));
        piano.Play(Melody.Read(PianoAnswers, BeatsPerBar), At(60));
        band.Accompany(68, "G D/F# Em C  G/B C D G", hasBass: true, pad: 0.6);
        piano.Play(Melody.Read(SongEnd, BeatsPerBar), At(68));
        band.Accompany(76, "C G/B Dsus G", hasBass: true, pad: 0.4);
        piano.Play(Melody.Read("E5:3 -:3 | D5:3 -:3 | C5:3 A4:3 | G4:6", BeatsPerBar), At(76), 0.7);
        return band.Finish();
    }

    private static double At(int bar) => bar * BeatsPerBar;
}
