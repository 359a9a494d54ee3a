namespace Klavern.Engine;

/// <summary>A clip on its way through the mixer. Written by the main thread, advanced by the sound thread.</summary>
internal sealed class Voice
{
    /// <summary>An effect that comes later than this no longer fits what is seen; loops start whenever they are ready.</summary>
    private const int LongestWait = AudioClip.Rate / 4;

    private volatile AudioClip? _clip;
    private volatile bool _isRunning;
    private volatile float _volume = 1;
    private float _reachedVolume;
    private int _position, _waited;

    public volatile bool Loops;
    public volatile bool IsPaused;

    public AudioClip? Clip => _clip;
    public float Volume { get => _volume; set => _volume = value; }
    public bool IsPlaying => _isRunning && !IsPaused;
    public bool IsDone => !_isRunning;

    public void Load(AudioClip? clip)
    {
        if (clip == _clip) return;
        _isRunning = false;
        _clip = clip;
    }

    public void Restart()
    {
        _position = _waited = 0;
        _reachedVolume = _volume;
        IsPaused = false;
        _isRunning = _clip is { IsReady: false } or { FrameCount: > 0 };
    }

    public void Stop() => _isRunning = false;

    /// <summary>Adds its next frames; the volume glides within a buffer, since a jump is heard as a click.</summary>
    public void MixInto(Span<float> buffer)
    {
        if (_clip is not { } clip || !_isRunning || IsPaused) return;
        int frames = buffer.Length / 2;
        if (!clip.IsReady)
        {
            _waited += frames;
            if (!Loops && _waited > LongestWait) _isRunning = false;
            return;
        }
        var samples = clip.Samples;
        if (samples.Length == 0)
        {
            _isRunning = false;
            return;
        }
        float step = (_volume - _reachedVolume) / frames, volume = _reachedVolume;
        for (int i = 0; i < frames; i++)
        {
            if (_position >= samples.Length / 2)
            {
                if (!Loops) { _isRunning = false; return; }
                _position = 0;
            }
            volume += step;
            buffer[i * 2] += samples[_position * 2] * volume;
            buffer[i * 2 + 1] += samples[_position * 2 + 1] * volume;
            _position++;
        }
        _reachedVolume = _volume;
    }
}
