namespace Klavern.Engine;

/// <summary>
/// Plays one clip, with one-shots laid over it. Time scale does not touch sound: who wants a sound in slow motion changes its pitch. Without a sound
/// device everything runs silently and still ends after the clip's length.
/// </summary>
public sealed class AudioSource : Component
{
    private readonly List<OneShot> _oneShots = [];
    private Voice _voice = new(null, 1, loops: false);
    private AudioClip? _clip;

    /// <summary>Setting another clip cuts off the one that plays, but no one-shot.</summary>
    public AudioClip? Clip
    {
        get => _clip;
        set
        {
            if (value != _clip) _voice.Stop();
            _clip = value;
        }
    }

    public bool Loops { get => _voice.Loops; set => _voice.Loops = value; }

    public float Volume
    {
        get => _voice.Volume;
        set
        {
            _voice.Volume = Math.Clamp(value, 0, 1);
            foreach (var shot in _oneShots) shot.Voice.Volume = Volume * shot.Volume;
        }
    }

    /// <summary>How fast it runs: 2 is an octave higher, 0 holds it where it is.</summary>
    public float Pitch
    {
        get => _voice.Pitch;
        set
        {
            _voice.Pitch = Math.Max(0, value);
            foreach (var shot in _oneShots) shot.Voice.Pitch = Pitch * shot.Pitch;
        }
    }

    public bool IsPlaying => _voice.IsPlaying;

    /// <summary>Plays the clip from its beginning.</summary>
    public void Play()
    {
        _voice.Stop();
        _voice = new Voice(_clip, Volume, Loops, Pitch);
        Mixer.Add(_voice);
    }

    public void Pause() => SetPaused(true);
    public void Resume() => SetPaused(false);

    public void Stop()
    {
        _voice.Stop();
        foreach (var shot in _oneShots) shot.Voice.Stop();
        _oneShots.Clear();
    }

    /// <summary>Laid over the clip. It obeys this source in all things, to a share of its volume and pitch.</summary>
    public void PlayOneShot(AudioClip clip, float volume = 1, float pitch = 1)
    {
        _oneShots.RemoveAll(static shot => shot.Voice.IsDone);
        var voice = new Voice(clip, Volume * volume, loops: false, Pitch * pitch);
        _oneShots.Add(new OneShot(voice, volume, pitch));
        Mixer.Add(voice);
    }

    public Tween FadeVolumeTo(float volume, double seconds) =>
        Tweens.Start(this, seconds, () =>
        {
            float from = Volume;
            return t => Volume = from + (volume - from) * t;
        }).On(TweenClock.Unscaled);

    protected override void OnDestroyed() => Stop();

    private void SetPaused(bool isPaused)
    {
        _voice.IsPaused = isPaused;
        foreach (var shot in _oneShots) shot.Voice.IsPaused = isPaused;
    }

    private sealed record OneShot(Voice Voice, float Volume, float Pitch);
}
