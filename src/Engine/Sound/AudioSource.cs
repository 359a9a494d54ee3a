namespace Klavern.Engine;

/// <summary>
/// Plays one clip, with one-shots laid over it. Time scale does not touch sound. Without a sound device
/// everything runs silently and still ends after the clip's length.
/// </summary>
public sealed class AudioSource : Component
{
    private Voice _voice = new(null, 1, loops: false);
    private AudioClip? _clip;

    /// <summary>Setting another clip cuts off what plays.</summary>
    public AudioClip? Clip
    {
        get => _clip;
        set
        {
            if (value != _clip) Stop();
            _clip = value;
        }
    }

    public bool Loops { get => _voice.Loops; set => _voice.Loops = value; }
    public float Volume { get => _voice.Volume; set => _voice.Volume = Math.Clamp(value, 0, 1); }
    public bool IsPlaying => _voice.IsPlaying;

    /// <summary>From the clip's beginning.</summary>
    public void Play()
    {
        Stop();
        _voice = new Voice(_clip, Volume, Loops);
        Mixer.Add(_voice);
    }

    public void Pause() => _voice.IsPaused = true;
    public void Resume() => _voice.IsPaused = false;
    public void Stop() => _voice.Stop();

    /// <summary>Laid over the clip, at this source's volume.</summary>
    public void PlayOneShot(AudioClip clip, float volume = 1) => Mixer.Add(new Voice(clip, Volume * volume, loops: false));

    public Tween FadeVolumeTo(float volume, double seconds) =>
        Tweens.Start(this, seconds, () =>
        {
            float from = Volume;
            return t => Volume = from + (volume - from) * t;
        }).On(TweenClock.Unscaled);

    protected override void OnDestroyed() => Stop();
}
