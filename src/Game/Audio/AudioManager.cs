using Klavern.Engine;

namespace Klavern;

/// <summary>
/// Plays all sound of the game: three sources for effects, one for the stable's music, one for the TV theme and one for a race's crowd. The player's
/// settings are read when a sound starts.
/// </summary>
public sealed class AudioManager : Component
{
    private const double CrossFadeSeconds = 1;

    private AudioSource[] _effects = [];
    private Track _background = null!, _tvTheme = null!;
    private AudioSource _raceCrowd = null!;
    private float _effectVolume = 1;

    /// <summary>Null before the game has started and after its end.</summary>
    public static AudioManager? Instance { get; private set; }

    private static bool EffectsAreOff => PlayerSettings.IsOn(PlayerSettings.DisableSFX);
    private static bool MusicIsOff => PlayerSettings.IsOn(PlayerSettings.DisableMusic);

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
    public void PlayWinStinger() => PlayClip(Sound.STINGER_WIN);
    public void PlayLoseStinger() => PlayClip(Sound.STINGER_LOSE);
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
    public void PlayCrowdLoop() => PlayClip(Sound.CROWD_LOOP, looping: true);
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

    /// <summary>How loud the hooves and the stands are, from 0 to 1. It holds while the gallop plays: a race without sound stays silent.</summary>
    public void MixRace(float hooves, float crowd)
    {
        if (Array.Find(_effects, static source => source is { IsPlaying: true, Clip.Name: nameof(Sound.GALLOP) }) is not { } gallop) return;
        gallop.Volume = hooves * _effectVolume;
        _raceCrowd.Volume = crowd * _effectVolume;
        if (_raceCrowd.IsPlaying) return;
        (_raceCrowd.Clip, _raceCrowd.Loops) = (ClipOf(Sound.CROWD_LOOP), true);
        _raceCrowd.Play();
    }

    public void PlayRaceRoar()
    {
        if (_raceCrowd.IsPlaying) PlayCrowdCheer();
    }

    public void PlayCrowdCheer()
    {
        if (!MusicIsOff) PlayClip(Sound.CROWD_CHEER);
    }

    /// <summary>With all three sources busy it is laid over the first one, once.</summary>
    public void PlayClip(Sound sound, bool looping = false)
    {
        if (EffectsAreOff || ClipOf(sound) is not { } clip) return;
        if (FindAvailableSource() is not { } source)
        {
            _effects[0].PlayOneShot(clip);
            return;
        }
        source.Clip = clip;
        source.Loops = looping;
        source.Play();
    }

    public AudioSource? FindAvailableSource() => _effects.FirstOrDefault(source => !source.IsPlaying);

    public void StopAllSoundEffects()
    {
        _raceCrowd.Stop();
        foreach (var source in _effects)
        {
            source.Stop();
            source.Volume = _effectVolume;
        }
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

    private static void CrossFade(Track from, Track to)
    {
        if (MusicIsOff) return;
        from.FadeTo(0, CrossFadeSeconds).OnEnd(from.Pause);
        if (to.IsPaused) to.Source.Volume = 0;
        to.FadeTo(1, CrossFadeSeconds);
        to.PlayOrResume();
    }

    private static void PlayOn(AudioSource source, Sound sound)
    {
        if (EffectsAreOff || ClipOf(sound) is not { } clip) return;
        source.Loops = false;
        source.Stop();
        source.Clip = clip;
        source.Play();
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
