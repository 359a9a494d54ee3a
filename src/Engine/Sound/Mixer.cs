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
    private static readonly short[] Unheard = new short[AudioClip.Rate / 4 * 2];
    private static AudioStream _stream;
    private static MixRecording? _recording;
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
        Record(null);
        if (!HasDevice) return;
        HasDevice = false;
        Raylib.UnloadAudioStream(_stream);
        Raylib.CloseAudioDevice();
    }

    /// <summary>From now on writes all that is heard to that file, and what sounds to a text file beside it. Null ends the recording.</summary>
    public static void Record(string? path)
    {
        lock (VoicesLock)
        {
            _recording?.Dispose();
            _recording = path == null ? null : new MixRecording(path);
            foreach (var voice in Voices) NoteBegin(voice);
        }
    }

    internal static void Add(Voice voice)
    {
        lock (VoicesLock)
        {
            Voices.Add(voice);
            NoteBegin(voice);
        }
    }

    /// <summary>
    /// Notes the beginning of a sound once its clip is ready: neither a recording nor a piloted run depends on how soon the machine has read or made one.
    /// </summary>
    private static void NoteBegin(Voice voice)
    {
        if (_recording == null && !Lockstep.IsOn) return;
        voice.Clip?.WaitUntilReady();
        _recording?.NoteBegin(voice);
    }

    /// <summary>Once a frame: without a device, time passes for the voices all the same. While the machine slept, it did not.</summary>
    internal static void RunFrame()
    {
        if (_isTaken || (Voices.Count == 0 && _recording == null)) _untakenTime = 0;
        else _untakenTime += Math.Min(Clock.UnscaledDelta, LongestSilence);
        _isTaken = false;
        if (HasDevice && _untakenTime < LongestSilence) return;
        for (int frames; (frames = Math.Min((int)(_untakenTime * AudioClip.Rate), Unheard.Length / 2)) > 0;)
        {
            _untakenTime -= (double)frames / AudioClip.Rate;
            Mix(Unheard.AsSpan(0, frames * 2));
        }
    }

    private static void Mix(Span<short> samples)
    {
        Span<float> sum = stackalloc float[1024];
        lock (VoicesLock)
        {
            for (var left = samples; left.Length > 0;)
            {
                var part = sum[..Math.Min(sum.Length, left.Length)];
                part.Clear();
                foreach (var voice in Voices) voice.MixInto(part);
                for (int i = 0; i < part.Length; i++) left[i] = Limit(part[i]);
                left = left[part.Length..];
            }
            _recording?.Add(samples);
            Voices.RemoveAll(static voice =>
            {
                if (voice.IsDone) _recording?.NoteEnd(voice);
                return voice.IsDone;
            });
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
        Mix(new Span<short>(target, (int)frames * 2));
    }
}
