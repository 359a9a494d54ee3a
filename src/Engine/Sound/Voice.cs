namespace Klavern.Engine;

/// <summary>
/// One playing of a clip, on its way through the mixer. Written by the main thread, advanced by the sound thread.
/// The volume glides within a buffer, also to nothing: a jump is heard as a click.
/// </summary>
internal sealed class Voice(AudioClip? clip, float volume, bool loops)
{
    /// <summary>An effect that comes later than this no longer fits what is seen; loops start whenever they are ready.</summary>
    private const int LongestWait = AudioClip.Rate / 4;

    private volatile bool _isRunning = clip is { IsReady: false } or { FrameCount: > 0 };
    private float _heardVolume;
    private int _position, _waited;

    public volatile float Volume = volume;
    public volatile bool Loops = loops;
    public volatile bool IsPaused;

    public bool IsPlaying => _isRunning && !IsPaused;

    /// <summary>Stopped, and no longer heard.</summary>
    public bool IsDone => !_isRunning && _heardVolume == 0;

    public void Stop() => _isRunning = false;

    /// <summary>Adds its next frames.</summary>
    public void MixInto(Span<float> buffer)
    {
        bool isPlaying = IsPlaying;
        if (!isPlaying && _heardVolume == 0) return;
        if (clip is { IsReady: false }) Wait(buffer.Length / 2);
        else if (clip is { Samples: { Length: > 0 } samples }) Add(samples, buffer, isPlaying ? Volume : 0);
        else End();
    }

    private void Wait(int frames)
    {
        _waited += frames;
        if (!Loops && _waited > LongestWait) End();
    }

    /// <summary>The first frames are as loud as all others: a beat that fades in is no beat.</summary>
    private void Add(short[] samples, Span<float> buffer, float goal)
    {
        float volume = _position == 0 ? goal : _heardVolume, step = (goal - volume) / (buffer.Length / 2);
        for (int i = 0; i < buffer.Length; i += 2)
        {
            if (_position > samples.Length - 2)
            {
                if (!Loops) { End(); return; }
                _position = 0;
            }
            volume += step;
            buffer[i] += samples[_position++] * volume;
            buffer[i + 1] += samples[_position++] * volume;
        }
        _heardVolume = goal;
    }

    private void End()
    {
        _isRunning = false;
        _heardVolume = 0;
    }
}
