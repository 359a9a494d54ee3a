using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Klavern.Engine;

/// <summary>The audio mixer: adds up all voices in one endless stream, so loops have no gaps, also during a long load.</summary>
public static unsafe class Mixer
{
    /// <summary>A device that takes no sound for so many seconds was unplugged.</summary>
    private const double LongestSilence = 1;

    private static readonly Lock VoicesLock = new();
    private static readonly List<Voice> Voices = [];
    private static readonly float[] Silent = new float[AudioClip.Rate / 4 * 2];
    private static AudioStream _stream;
    private static volatile bool _isTaken;
    private static double _untakenTime;

    public static bool HasDevice { get; private set; }

    /// <summary>Asks once for a sound device; without one no call reaches the library again.</summary>
    public static void Start()
    {
        Raylib.InitAudioDevice();
        HasDevice = Raylib.IsAudioDeviceReady();
        if (!HasDevice) return;
        _stream = Raylib.LoadAudioStream(AudioClip.Rate, 16, 2);
        Raylib.SetAudioStreamCallback(_stream, &Fill);
        Raylib.PlayAudioStream(_stream);
    }

    public static void Stop()
    {
        if (!HasDevice) return;
        HasDevice = false;
        Raylib.UnloadAudioStream(_stream);
        Raylib.CloseAudioDevice();
    }

    internal static void Add(Voice voice)
    {
        lock (VoicesLock)
            if (!Voices.Contains(voice)) Voices.Add(voice);
    }

    /// <summary>Once a frame: without a device, time passes for the voices all the same. While the machine slept, it did not.</summary>
    internal static void RunFrame()
    {
        if (_isTaken || Voices.Count == 0) _untakenTime = 0;
        else _untakenTime += Math.Min(Clock.UnscaledDelta, LongestSilence);
        _isTaken = false;
        if (HasDevice && _untakenTime < LongestSilence) return;
        for (int frames; (frames = Math.Min((int)(_untakenTime * AudioClip.Rate), Silent.Length / 2)) > 0;)
        {
            _untakenTime -= (double)frames / AudioClip.Rate;
            Mix(Silent.AsSpan(0, frames * 2));
        }
    }

    private static void Mix(Span<float> buffer)
    {
        buffer.Clear();
        lock (VoicesLock)
        {
            foreach (var voice in Voices) voice.MixInto(buffer);
            Voices.RemoveAll(static voice => voice.IsDone);
        }
    }

    /// <summary>Many loud sounds at once press against the ceiling instead of breaking on it.</summary>
    private static short Limit(float sum)
    {
        const float free = 26000, rest = short.MaxValue - free;
        float height = Math.Abs(sum);
        return (short)(height <= free ? sum : MathF.CopySign(free + rest * MathF.Tanh((height - free) / rest), sum));
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Fill(void* target, uint frames)
    {
        _isTaken = true;
        var samples = new Span<short>(target, (int)frames * 2);
        Span<float> sum = stackalloc float[1024];
        while (samples.Length > 0)
        {
            var part = sum[..Math.Min(sum.Length, samples.Length)];
            Mix(part);
            for (int i = 0; i < part.Length; i++) samples[i] = Limit(part[i]);
            samples = samples[part.Length..];
        }
    }
}
