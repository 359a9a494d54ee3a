using Klavern.Engine;

namespace Klavern;

/// <summary>
/// Plays all sound of the game: three sources for effects, one for the stable's music, one for the TV theme and one for a race's crowd. The player's
/// settings are read when a sound starts.
/// </summary>
public sealed class AudioManager : Component
{
    private const double CrossFadeSeconds = 1, CrowdSettles = 7, StingerDiesAway = 2;

    /// <summary>Volume factors: of the crowd before the start, and of effects that play beside a stinger.</summary>
    private const float WaitingCrowd = 0.4f, BesideStinger = 0.5f;

    private readonly RepeatedSounds _repeated = new();
    private AudioSource[] _effects = [];
    private Track _background = null!, _tvTheme = null!;
    private AudioSource _raceCrowd = null!;
    private Tween? _crowdSettles;
    private float _effectVolume = 1;
    private double _stingerEnds;

    /// <summary>Null before the game has started and after its end.</summary>
    public static AudioManager? Instance { get; private set; }

    private static bool EffectsAreOff => PlayerSettings.IsOn(PlayerSettings.DisableSFX);
    private static bool MusicIsOff => PlayerSettings.IsOn(PlayerSettings.DisableMusic);
    private double StingerLeft => Math.Max(0, _stingerEnds - Clock.UnscaledTime);

    protected override void OnCreate()
    {
        Instance = this;
        _effects = [Node.AddComponent<AudioSource>(), Node.AddComponent<AudioSource>(), Node.AddComponent<AudioSource>()];
        _background = new Track(Node.AddComponent<AudioSource>(), Sound.BACKGROUND_MUSIC);
        _tvTheme = new Track(Node.AddComponent<AudioSource>(), Sound.KLV_TV_THEME_LOOP);
        _raceCrowd = Node.AddComponent<AudioSource>();
        PlayHorseRaceCall();
    }

    protected override void OnDestroyed() => Instance = null;

    public void PlayButtonSound() => PlayClip(Sound.BUTTON_SFX);
    public void PlayTickSound() => PlayClip(Sound.TICK);
    public void PlayGateOpenSound() => PlayClip(Sound.BELL_RING);
    public void PlayWinStinger() => PlayStinger(Sound.STINGER_WIN);
    public void PlayLoseStinger() => PlayStinger(Sound.STINGER_LOSE);
    public void PlayCameraFlash() => PlayClip(Sound.CAMERA_FLASH);
    public void PlayZoomWhoosh() => PlayClip(Sound.ZOOM_WHOOSH);
    public void PlayDingNeigh() => PlayClip(Sound.DING_NEIGH);
    public void PlayTrainingGallop() => PlayClip(Sound.TRAINING_GALLOP);
    public void PlayTrainingWater() => PlayClip(Sound.TRAINING_WATER);
    public void PlayTrainingGate() => PlayClip(Sound.TRAINING_GATE);
    public void PlayPopUpOpen() => PlayClip(Sound.POPUP_OPEN);
    public void PlayRain() => PlayClip(Sound.RAIN, looping: true);
    public void PlayPackOpen() => PlayClip(Sound.PACK_OPEN);
    public void PlayBlipAscending() => PlayClip(Sound.BLIP_ASCENDING);
    public void PlayTightWhoosh() => PlayClip(Sound.TIGHT_WHOOSH);
    public void PlayBarnDoorCreak() => PlayClip(Sound.BARN_DOOR);
    public void PlayErrorSmall() => PlayClip(Sound.ERROR_SMALL);
    public void PlayErrorLarge() => PlayClip(Sound.ERROR_LARGE);
    public void PlayRearGateClose() => PlayClip(Sound.REAR_GATE_CLOSE);
    public void PlayVsPointsCountUp() => PlayClip(Sound.VS_POINTS_COUNTUP);
    public void PlayVsPointsCountUpBad() => PlayClip(Sound.VS_POINTS_COUNTUP_BAD);
    public void PlayPopSound() => PlayClip(Sound.POP);
    public void PlayZavOrIntro() => PlayClip(Sound.KLV_TV_INTRO_STINGER);
    public void PlayZavOrIntroCommentary() => PlayClip(Sound.KLV_TV_INTRO_COMMENTARY);
    public void PlayKlvToasterStinger() => PlayClip(Sound.KLV_TOASTER_STINGER);
    public void PlayChatMessage() => PlayClip(Sound.CHAT_MESSAGE);
    public void PlayCrowdLoop() => PlayClip(Sound.CROWD_LOOP, looping: true, WaitingCrowd);
    public void PlayDooberLaunch() => PlayOn(_effects[1], Sound.DOOBER_LAUNCH);
    public void PlayDooberLand() => PlayOn(_effects[2], Sound.DOOBER_LAND);

    public void PlayHorseRaceCall()
    {
        PlayClip(Sound.BUGLE);
        PlayCrowdLoop();
    }

    public void PlayGallopSound()
    {
        StopAllSoundEffects();
        PlayClip(Sound.GALLOP, looping: true);
    }

    /// <summary>Sets the volume and pitch of the hoofbeats and the crowd. Does nothing while no gallop plays: a race without sound stays silent.</summary>
    /// <param name="hooves">How loud they are, from 0 to 1, as the crowd.</param>
    /// <param name="pace">How fast the race is shown; 0 in a pause.</param>
    public void MixRace(float hooves, float crowd, float pace)
    {
        if (Array.Find(_effects, static source => source is { IsPlaying: true, Clip.Name: nameof(Sound.GALLOP) }) is not { } gallop) return;
        (gallop.Volume, gallop.Pitch) = (hooves * _effectVolume, pace);
        // Hurried people sound like children.
        (_raceCrowd.Volume, _raceCrowd.Pitch) = (crowd * _effectVolume, Math.Min(1, pace));
        if (_raceCrowd.IsPlaying) return;
        (_raceCrowd.Clip, _raceCrowd.Loops) = (ClipOf(Sound.CROWD_LOOP), true);
        _raceCrowd.Play();
    }

    /// <summary>A cheer from the stands, at the crowd's present volume.</summary>
    public void PlayRaceRoar(float pitch)
    {
        if (_raceCrowd.IsPlaying && !MusicIsOff && ClipOf(Sound.CROWD_CHEER) is { } cheer) _raceCrowd.PlayOneShot(cheer, pitch: pitch);
    }

    /// <summary>Stops the race's effects at once and fades the crowd out over some seconds.</summary>
    /// <param name="crowd">How loud they are at first, from 0 to 1.</param>
    public void EndRace(float crowd)
    {
        StopEffects();
        (_raceCrowd.Volume, _raceCrowd.Pitch) = (crowd * _effectVolume, 1);
        _crowdSettles = _raceCrowd.FadeVolumeTo(0, CrowdSettles).Ease(Ease.Linear).OnEnd(_raceCrowd.Stop);
    }

    public void PlayCrowdCheer()
    {
        if (!MusicIsOff) PlayClip(Sound.CROWD_CHEER);
    }

    /// <summary>Plays an effect. With all three sources busy it is mixed into the first one, without a loop.</summary>
    public void PlayClip(Sound sound, bool looping = false, float volume = 1)
    {
        float pitch = 1;
        if (EffectsAreOff || ClipOf(sound) is not { } clip || (!looping && !_repeated.Admit(sound, out pitch))) return;
        if (StingerLeft > 0) volume *= BesideStinger;
        if (FindAvailableSource() is { } source) Play(source, clip, looping, volume, pitch);
        else _effects[0].PlayOneShot(clip, volume, pitch);
    }

    public AudioSource? FindAvailableSource() => _effects.FirstOrDefault(source => !source.IsPlaying);

    public void StopAllSoundEffects()
    {
        _crowdSettles?.Kill();
        _raceCrowd.Stop();
        StopEffects();
    }

    public void PlayBackgroundMusic() => CrossFade(_tvTheme, _background);
    public void PlayZavOrMusic() => CrossFade(_background, _tvTheme);
    public void StopBackgroundMusic() => _background.Pause();
    public void StopZavOrMusic() => _tvTheme.Pause();

    public void MuteAll() => SetVolume(0);
    public void UnmuteAll() => SetVolume(1);

    private void SetVolume(float volume)
    {
        _effectVolume = volume;
        foreach (var source in (ReadOnlySpan<AudioSource>)[.. _effects, _raceCrowd, _background.Source, _tvTheme.Source]) source.Volume = volume;
    }

    /// <summary>While a stinger plays, the music waits until it dies away.</summary>
    private void CrossFade(Track from, Track to)
    {
        if (MusicIsOff) return;
        double wait = Math.Max(0, StingerLeft - StingerDiesAway);
        from.FadeTo(0, CrossFadeSeconds).OnEnd(from.Pause);
        if (to.IsPaused || wait > 0) to.Source.Volume = 0;
        to.FadeTo(1, CrossFadeSeconds).After(wait);
        to.PlayOrResume();
    }

    private void PlayStinger(Sound sound)
    {
        _stingerEnds = 0;
        PlayClip(sound);
        if (!EffectsAreOff) _stingerEnds = Clock.UnscaledTime + (ClipOf(sound)?.Seconds ?? 0);
    }

    private void PlayOn(AudioSource source, Sound sound)
    {
        if (EffectsAreOff || ClipOf(sound) is not { } clip || !_repeated.Admit(sound, out float pitch)) return;
        source.Stop();
        Play(source, clip, looping: false, volume: 1, pitch);
    }

    private void Play(AudioSource source, AudioClip clip, bool looping, float volume, float pitch)
    {
        (source.Clip, source.Loops, source.Volume, source.Pitch) = (clip, looping, volume * _effectVolume, pitch);
        source.Play();
    }

    private void StopEffects()
    {
        _stingerEnds = 0;
        foreach (var source in _effects) source.Stop();
    }

    private static AudioClip? ClipOf(Sound sound) => Assets.Load<AudioClip>("Sounds/" + sound);

    /// <summary>One piece of music that goes on where it was paused.</summary>
    private sealed class Track
    {
        private readonly Sound _sound;
        private Tween? _fade;

        public Track(AudioSource source, Sound sound)
        {
            Source = source;
            Source.Loops = true;
            _sound = sound;
        }

        public AudioSource Source { get; }
        public bool IsPaused { get; private set; }

        public Tween FadeTo(float volume, double seconds)
        {
            _fade?.Kill();
            return _fade = Source.FadeVolumeTo(volume, seconds).Ease(Ease.Linear);
        }

        public void PlayOrResume()
        {
            if (IsPaused) Source.Resume();
            else if (!Source.IsPlaying)
            {
                Source.Clip = ClipOf(_sound);
                Source.Play();
            }
            IsPaused = false;
        }

        public void Pause()
        {
            if (!Source.IsPlaying) return;
            Source.Pause();
            IsPaused = true;
        }
    }
}
