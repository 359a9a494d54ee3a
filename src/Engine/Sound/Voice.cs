namespace Klavern.Engine;

/// <summary>
/// One playing of a clip, on its way through the mixer. Written by the main thread, advanced by the sound thread.
/// Volume and pitch glide within a buffer, also to nothing: a jump is heard as a click.
/// </summary>
internal sealed class Voice(AudioClip? clip, float volume, bool loops, float pitch = 1)
{
    /// <summary>Frames for which a sound effect waits for its clip: later it no longer fits what is seen. Loops start whenever they are ready.</summary>
    private const int LongestWait = AudioClip.Rate / 4;

    private volatile bool _isRunning = clip is { IsReady: false } or { FrameCount: > 0 };
    private float _heardVolume, _heardPitch;
    private bool _hasBegun;
    private double _position;
    private int _waited;

    public volatile float Volume = volume;
    public volatile float Pitch = pitch;
    public volatile bool Loops = loops;
    public volatile bool IsPaused;

    public AudioClip? Clip => clip;
    public bool IsPlaying => _isRunning && !IsPaused;

    /// <summary>Stopped, and no longer heard.</summary>
    public bool IsDone => !_isRunning && _heardVolume == 0;

    public void Stop() => _isRunning = false;

    /// <summary>Adds the next frames of its clip to the mix.</summary>
    public void MixInto(Span<float> buffer)
    {
        bool isPlaying = IsPlaying;
        if (!isPlaying && _heardVolume == 0) return;
        if (clip is { IsReady: false }) Wait(buffer.Length / 2);
        else if (clip is { Samples: { Length: > 0 } samples }) Add(samples, buffer, isPlaying && Pitch > 0 ? Volume : 0);
        else End();
    }

    private void Wait(int frames)
    {
        _waited += frames;
        if (!Loops && _waited > LongestWait) End();
    }

    /// <summary>Adds samples, whose loudness glides to the goal. The first frames are as loud as all others: a beat that fades in is no beat.</summary>
    private void Add(short[] samples, Span<float> buffer, float goal)
    {
        if (!_hasBegun) (_hasBegun, _heardVolume, _heardPitch) = (true, goal, Pitch);
        int frames = buffer.Length / 2, length = samples.Length / 2;
        float loudness = _heardVolume, louder = (goal - loudness) / frames, pace = _heardPitch, faster = (Pitch - pace) / frames;
        for (int i = 0; i < buffer.Length; i += 2)
        {
            if (_position >= length)
            {
                if (!Loops) { End(); return; }
                _position %= length;
            }
            int at = (int)_position, next = at + 1 < length ? at + 1 : Loops ? 0 : at;
            float share = (float)(_position - at);
            loudness += louder;
            buffer[i] += float.Lerp(samples[at * 2], samples[next * 2], share) * loudness;
            buffer[i + 1] += float.Lerp(samples[at * 2 + 1], samples[next * 2 + 1], share) * loudness;
            _position += pace += faster;
        }
        (_heardVolume, _heardPitch) = (goal, pace);
    }

    private void End()
    {
        _isRunning = false;
        _heardVolume = 0;
    }
}
