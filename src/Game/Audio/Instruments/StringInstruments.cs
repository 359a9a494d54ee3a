using Klavern.Engine.Synthesis;

namespace Klavern;

/// <summary>Guitar, double bass and bowed strings.</summary>
internal static class StringInstruments
{
    private static readonly PluckedString GuitarString = new() { Sustain = 5, Softness = 0.5, PluckHertz = 3200 };
    private static readonly PluckedString BassString = new() { Sustain = 3.2, Softness = 0.9, PluckedAt = 0.3, PluckHertz = 750 };

    private static readonly Ensemble Soft = new(Bowed, 0.25, spread: 0.28), Strong = new(Bowed, 0.8, spread: 0.2);

    /// <summary>A plucked guitar. Each note rings on a little after its end, as the finger leaves the string.</summary>
    public static Instrument Guitar(int seed)
    {
        var random = new Random(seed);
        return (key, seconds, force) => GuitarString.Play(Pitch.Hertz(key), seconds + 0.25, force, random).Shaped((0, 1), (seconds, 1), (seconds + 0.25, 0));
    }

    public static Instrument Bass(int seed)
    {
        var random = new Random(seed);
        return (key, seconds, force) => BassString.Play(Pitch.Hertz(key), seconds + 0.12, force, random).Shaped((0, 1), (seconds, 1), (seconds + 0.12, 0));
    }

    /// <summary>Long, soft notes of the violins. Two pads with different places make a wide sound.</summary>
    public static Instrument Pad(double place) => (key, seconds, force) =>
        Soft.Play(key, seconds + 0.9, (place + key * 0.37) % 1).Shaped((0, 0), (0.5, force), (seconds, force * 0.9), (seconds + 0.9, 0));

    /// <summary>Short bows with a bite at the start.</summary>
    public static Instrument Staccato(double place) => (key, seconds, force) =>
    {
        double length = Math.Min(seconds, 0.16);
        return Strong.Play(key, length + 0.12, (place + key * 0.37 + seconds) % 1)
            .Shaped((0, 0), (0.012, force), (0.06, force * 0.75), (length, force * 0.5), (length + 0.12, 0));
    };

    public static Instrument Legato(double place) => (key, seconds, force) =>
        Strong.Play(key, seconds + 0.25, (place + key * 0.37) % 1).Shaped((0, 0), (0.09, force), (seconds, force * 0.9), (seconds + 0.25, 0));

    /// <summary>The wooden body of a guitar, for the whole tape.</summary>
    public static Tape InGuitarBody(this Tape tape) => tape
        .Through(() => Filter.Peak(108, 2.5, 4)).Through(() => Filter.Peak(215, 2, 3))
        .Through(() => Filter.Peak(430, 2, 1.5)).Through(() => Filter.HighShelf(4500, -2));

    private static double Bowed(int number, double hertz, double force)
    {
        double body = 1 + 0.8 * Near(hertz, 290) + 0.7 * Near(hertz, 480) + 0.9 * Near(hertz, 1100) + 0.6 * Near(hertz, 2600);
        return body / number * Math.Exp(-hertz / (900 + 3600 * force));
    }

    private static double Near(double hertz, double middle) => Math.Exp(-Math.Pow(Math.Log2(hertz / middle) / 0.3, 2));
}
