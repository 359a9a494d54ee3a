using Klavern.Engine.Synthesis;

namespace Klavern;

/// <summary>The call to the track. A bugle has no valves: it only knows the overtones of its one tube.</summary>
internal static class BugleCall
{
    private const string Call = """
        E5:1.5 C5:0.5 G4:2    | C5:0.5 C5:0.5 E5:1 G5:2 |
        G5:1.5 E5:0.5 C5:1 E5 | G5:0.5 E5:0.5 G5:3
        """;

    public static Tape ToTheTrack()
    {
        var tape = new Tape(7.4);
        new Musician(tape, WindInstruments.Trumpet, 0.36, 51) { Force = 0.72, Hold = 0.9, Looseness = 0.004 }.Play(Melody.Read(Call, 4), transposed: -2);
        return tape.In(new Hall(1.9, 3200, 1.5), 0.3).FadeOut(0.8);
    }
}
