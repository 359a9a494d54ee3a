namespace Klavern.Engine;

/// <summary>Stereo samples, left and right in turn, at <see cref="Rate"/>.</summary>
public sealed class AudioClip(string name, short[] samples)
{
    public const int Rate = 44100;

    public string Name { get; } = name;
    public short[] Samples { get; } = samples;
    public int FrameCount => Samples.Length / 2;
    public double Seconds => (double)FrameCount / Rate;
}
