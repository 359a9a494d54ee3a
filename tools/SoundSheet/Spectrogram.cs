/*
 * Paints a clip column by column, each column covering an equal part of its length. The upper rows
 * show the peak of the left channel, the lower ones the strength of the pitches in both channels
 * around the middle of that part. Columns are drawn in parallel without a lock, because each
 * writes only to its own pixels.
 */
using System.Numerics;
using Klavern.Engine;
using Klavern.Engine.Synthesis;

namespace Klavern.SoundSheet;

/// <summary>A picture of a clip: its loudness as a band on top, below it the pitches from 40 to 16000 hertz, an octave as high as the next.</summary>
internal static class Spectrogram
{
    private const int Width = 640, WaveHeight = 60, Height = 320, WindowLength = 4096;
    private const double Lowest = 40, Highest = 16000, Floor = -90;

    public static Texture Draw(short[] samples)
    {
        float[] left = ClipMeasures.Channel(samples, 0), right = ClipMeasures.Channel(samples, 1);
        var pixels = new Color32[Width * Height];
        Parallel.For(0, Width, x =>
        {
            // Multiplied as long, since ten million samples times 640 exceed an int. Clips with
            // fewer samples than columns still get one sample for each.
            int from = (int)((long)left.Length * x / Width), to = Math.Max(from + 1, (int)((long)left.Length * (x + 1) / Width));
            DrawLoudness(pixels, x, left.AsSpan(from, to - from));
            DrawPitches(pixels, x, left, right, (from + to) / 2);
        });
        return new Texture(Width, Height, pixels);
    }

    private static void DrawLoudness(Color32[] pixels, int x, ReadOnlySpan<float> part)
    {
        double highest = 0;
        foreach (float value in part) highest = Math.Max(highest, Math.Abs(value));
        // A peak of 0.5 fills rows 15 to 45; silence leaves the single row 30.
        for (int y = 0; y < WaveHeight; y++)
            pixels[y * Width + x] = Math.Abs(y - WaveHeight / 2) <= highest * WaveHeight / 2 ? new Color32(240, 190, 90, 255) : new Color32(24, 26, 34, 255);
    }

    private static void DrawPitches(Color32[] pixels, int x, float[] left, float[] right, int middle)
    {
        var values = new Complex[WindowLength];
        for (int i = 0; i < WindowLength; i++)
        {
            int at = middle + i - WindowLength / 2;
            // Places beyond either end of the clip stay zero.
            if (at < 0 || at >= left.Length) continue;
            // Averages the channels and fades the window out towards both ends (a Hann window), so
            // that its edges do not add false pitches.
            values[i] = (left[at] + right[at]) / 2 * (0.5 - 0.5 * Math.Cos(2 * Math.PI * i / WindowLength));
        }
        Fourier.Transform(values);
        for (int y = WaveHeight; y < Height; y++)
        {
            double low = HertzAt(y + 1), high = HertzAt(y), strongest = 0;
            // Takes the strongest value, so that a thin tone is not averaged away. Low rows may
            // begin and end in the same bin, which the inclusive bound still reads.
            for (int i = (int)(low * WindowLength / AudioClip.Rate); i <= (int)(high * WindowLength / AudioClip.Rate); i++)
                strongest = Math.Max(strongest, values[i].Magnitude);
            // Maps -90 dB to 0, -45 to 0.5 and 0 to 1. The tiny addend keeps silence away from the
            // logarithm of zero.
            double level = Math.Clamp(1 - 20 * Math.Log10(strongest / (WindowLength / 4) + 1e-9) / Floor, 0, 1);
            pixels[y * Width + x] = Heat(level);
        }
    }

    /// <summary>
    /// Falls by the same ratio from row to row: 16000 at row 60, 800 at row 190, 40 at row 320.
    /// </summary>
    private static double HertzAt(int y) => Highest * Math.Pow(Lowest / Highest, (double)(y - WaveHeight) / (Height - WaveHeight));

    /// <summary>
    /// Runs from black through purple, about (0.65, 0.05, 0.6) at half level, to a pale yellow at
    /// full level; Byte cuts off what exceeds 1.
    /// </summary>
    private static Color32 Heat(double level) =>
        new(Byte(level * 2 - 0.35), Byte(level * 2 - 0.95), Byte(level < 0.5 ? level * 1.2 : 1.2 - level * 1.2 + Math.Max(0, level - 0.8) * 4), 255);

    private static byte Byte(double value) => (byte)(Math.Clamp(value, 0, 1) * 255);
}
