namespace Klavern.Engine;

/// <summary>
/// An audio clip: stereo samples, left and right in turn, at <see cref="Rate"/>. They may still be on their way: who plays the clip need not care.
/// </summary>
public sealed class AudioClip(string name, Task<short[]> samples)
{
    public const int Rate = 44100;

    public AudioClip(string name, short[] samples) : this(name, Task.FromResult(samples)) { }

    public string Name { get; } = name;
    public bool IsReady => samples.IsCompleted;

    /// <summary>Empty until the clip is ready, and when it could not be made.</summary>
    public short[] Samples => samples.IsCompletedSuccessfully ? samples.Result : [];
    public int FrameCount => Samples.Length / 2;
    public double Seconds => (double)FrameCount / Rate;

    internal void WaitUntilReady() => Task.WhenAny(samples).Wait();
}
