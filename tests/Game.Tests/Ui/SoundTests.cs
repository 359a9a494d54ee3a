/*
 * Measures the synthesised clips as numbers instead of listening to them. Both tests read the lazy
 * Clips table, which builds the recordings in parallel on first use and keeps each tape with its
 * samples. One test holds the clips to limits for peak, loudness and seam; the other folds the
 * gallop tape onto a single stride and compares its energy with the beats in Gallop.
 */
using Klavern.Engine.Synthesis;

namespace Klavern.Tests;

public class SoundTests
{
    /// <summary>All clips are made once for all checks; that is the part that takes time.</summary>
    private static readonly Lazy<Dictionary<Sound, (Tape Tape, short[] Samples)>> Clips = new(() =>
        Enum.GetValues<Sound>().AsParallel().Select(sound => (sound, tape: Recordings.Make(sound)))
            .ToDictionary(made => made.sound, made => (made.tape, made.tape.ToSamples())));

    [Fact]
    public void NoClipIsDistortedClicksOrJumpsOutOfTheMix()
    {
        foreach (var (sound, (tape, samples)) in Clips.Value)
        {
            var measures = ClipMeasures.Of(samples, tape.Loops);
            Assert.True(measures.Peak is > -20 and < -0.5, $"{sound} peaks at {measures.Peak:0.0} dB");
            Assert.True(measures.Loudness is > -33 and < -17, $"{sound} is {measures.Loudness:0.0} dB loud");
            // A loop is allowed a seam measure below 1, a clip that plays once just 0.02.
            Assert.True(measures.Seam < (tape.Loops ? 1 : 0.02), $"{sound} has a seam of {measures.Seam:0.00}");
        }
        // The order matters: the first two entries are the music, which is checked below for a
        // length of at least 120 seconds.
        Sound[] loops = [Sound.BACKGROUND_MUSIC, Sound.KLV_TV_THEME_LOOP, Sound.GALLOP, Sound.RAIN, Sound.CROWD_LOOP];
        Assert.Equal(loops.Order(), Clips.Value.Where(clip => clip.Value.Tape.Loops).Select(clip => clip.Key).Order());
        Assert.All(loops[..2], music => Assert.True(Clips.Value[music].Tape.Seconds >= 120));
    }

    /// <summary>
    /// Lays all strides over each other: energy must rise at each of the four beats, where no hoof lands earlier than a horse's would, and be low while
    /// the horse flies.
    /// </summary>
    [Fact]
    public void HoofbeatsKeepTheRhythmOfTheDrawnGallop()
    {
        var tape = Clips.Value[Sound.GALLOP].Tape;
        double strides = tape.Seconds * Gallop.StridesPerSecond;
        // The tape must hold a whole number of strides, or the folded strides would drift apart
        // and the wrap at its end would break the rhythm.
        Assert.Equal(Math.Round(strides), strides, 3);
        const double early = 0.02;
        double flight = Energy(0.75, 0.95);
        foreach (double beat in Gallop.Beats)
        {
            // The window opens 0.02 of a stride before the beat and is compared with the 0.05 just
            // before it.
            double first = beat - early;
            Assert.True(Energy(first, first + 0.05) > 3 * Energy(first - 0.05, first), $"no beat at {beat}");
            Assert.True(Energy(beat, beat + 0.05) > 10 * flight, $"the rest is as loud as the beat at {beat}");
        }

        // Gives the mean square of the left channel between two fractions of a stride, over all
        // strides. With 10 strides in 1,000 samples, 0.75 of stride 2 is sample 275. A start below
        // zero, as before a beat at 0, wraps to the tape's end.
        double Energy(double from, double to)
        {
            double sum = 0;
            int count = 0, length = tape.Left.Length;
            for (int stride = 0; stride < (int)Math.Round(strides); stride++)
                for (int i = (int)((stride + from) / strides * length); i < (stride + to) / strides * length; i++, count++)
                    sum += tape.Left[(i + length) % length] * tape.Left[(i + length) % length];
            return sum / count;
        }
    }
}
