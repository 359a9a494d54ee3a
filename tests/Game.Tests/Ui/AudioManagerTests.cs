using Klavern.Engine;

namespace Klavern.Tests;

public class AudioManagerTests : InterfaceRun
{
    private readonly AudioManager _audio;
    private readonly AudioSource[] _sources;

    public AudioManagerTests()
    {
        foreach (var sound in Enum.GetValues<Sound>())
            Assets.StandIn("Sounds/" + sound, new AudioClip(sound.ToString(), new short[(sound == Sound.STINGER_WIN ? 4 : 1) * 2 * AudioClip.Rate]));
        _audio = new Node("AudioManager").AddComponent<AudioManager>();
        _sources = [.. _audio.Node.Components.OfType<AudioSource>()];
    }

    /// <summary>Who turns back in the middle of a change hears the first piece go on.</summary>
    [Fact]
    public void OnlyTheMusicThatWasAskedForLastGoesOn()
    {
        var (background, tvTheme) = (_sources[3], _sources[4]);
        _audio.PlayBackgroundMusic();
        Pass(1.5);
        _audio.PlayZavOrMusic();
        Pass(0.5);
        Assert.True(background.IsPlaying && tvTheme.IsPlaying);
        _audio.PlayBackgroundMusic();
        Pass(1.5);
        Assert.Equal((true, 1f, false), (background.IsPlaying, background.Volume, tvTheme.IsPlaying));
    }

    [Fact]
    public void MusicThatWasStoppedFadesBackIn()
    {
        var background = _sources[3];
        _audio.PlayBackgroundMusic();
        Pass(1.5);
        _audio.StopBackgroundMusic();
        Assert.False(background.IsPlaying);
        _audio.PlayBackgroundMusic();
        Pass(0.5);
        Assert.True(background.IsPlaying);
        Assert.InRange(background.Volume, 0.2f, 0.8f);
    }

    [Fact]
    public void WhoSwitchedMusicOffHearsNoneAtTheNextStart()
    {
        PlayerSettings.Set(PlayerSettings.DisableMusic, true);
        _audio.PlayBackgroundMusic();
        Pass(1.5);
        Assert.False(_sources[3].IsPlaying || _sources[4].IsPlaying);
    }

    /// <summary>The crowd, the rain and the hooves take all three sources.</summary>
    [Fact]
    public void TheMixOfARaceHoldsOnlyWhileItsGallopPlays()
    {
        var (hooves, crowd) = (_sources[0], _sources[5]);
        _audio.MixRace(hooves: 0.5f, crowd: 0.8f, pace: 1);
        Assert.False(crowd.IsPlaying);
        _audio.PlayGallopSound();
        _audio.MixRace(hooves: 0.5f, crowd: 0.8f, pace: 1);
        Assert.Equal((0.5f, 0.8f, true), (hooves.Volume, crowd.Volume, crowd.IsPlaying));
        _audio.MuteAll();
        _audio.MixRace(hooves: 0.5f, crowd: 0.8f, pace: 1);
        Assert.Equal((0, 0), (hooves.Volume, crowd.Volume));
        _audio.UnmuteAll();
        _audio.MixRace(hooves: 0.5f, crowd: 0.8f, pace: 1);
        _audio.StopAllSoundEffects();
        _audio.PlayButtonSound();
        Assert.Equal((1, false), (hooves.Volume, crowd.IsPlaying));
    }

    /// <summary>The stands cheer on behind the stinger, and the stable's music waits for it.</summary>
    [Fact]
    public void AfterTheFinishNothingDrownsTheStinger()
    {
        var (music, crowd) = (_sources[3], _sources[5]);
        _audio.PlayGallopSound();
        _audio.MixRace(hooves: 1, crowd: 0.5f, pace: 1);
        _audio.EndRace(crowd: 0.8f);
        _audio.PlayWinStinger();
        _audio.PlayBackgroundMusic();
        _audio.PlayDingNeigh();
        Pass(0.2);
        var effects = _sources[..3].Where(source => source.IsPlaying);
        Assert.Equal([("STINGER_WIN", 1f), ("DING_NEIGH", 0.5f)], effects.Select(source => (source.Clip!.Name, source.Volume)));
        Assert.Equal((0, true), (music.Volume, crowd.IsPlaying));
        Pass(8);
        Assert.Equal((1, false), (music.Volume, crowd.IsPlaying));
    }

    [Fact]
    public void AVolleyIsNoOneSoundManyTimesOver()
    {
        _audio.StopAllSoundEffects();
        for (int i = 0; i < 8; i++) _audio.PlayTickSound();
        Pass(0.1);
        _audio.PlayTickSound();
        var ticks = _sources.Where(source => source.IsPlaying).ToList();
        Assert.Equal(2, ticks.Count);
        Assert.NotEqual(ticks[0].Pitch, ticks[1].Pitch);
    }

    [Fact]
    public void AFourthEffectCutsNoneOff()
    {
        _audio.StopAllSoundEffects();
        _audio.PlayCrowdLoop();
        _audio.PlayRain();
        _audio.PlayClip(Sound.GALLOP, looping: true);
        _audio.PlayButtonSound();
        Pass(3);
        Assert.Equal(["CROWD_LOOP", "RAIN", "GALLOP"], _sources.Where(source => source.IsPlaying).Select(source => source.Clip!.Name));
    }
}
