using Klavern.Engine.Synthesis;

namespace Klavern;

/// <summary>The sound recipes: how each clip is made and how loud it is, so that nothing jumps out of the mix.</summary>
internal static class Recordings
{
    /// <summary>
    /// The recipe of each clip and its loudness in decibels: the loudest moment of an effect, the whole of a piece of music. Music is quieter than the player's
    /// own actions, a race louder.
    /// </summary>
    private static readonly Dictionary<Sound, (double Loudness, Func<Tape> Play)> All = new()
    {
        [Sound.BACKGROUND_MUSIC] = (-24.5, StableMusic.Play),
        [Sound.KLV_TV_THEME_LOOP] = (-24, TvTheme.Play),
        [Sound.BUTTON_SFX] = (-27, ButtonSounds.Press),
        [Sound.TICK] = (-32, ButtonSounds.Tick),
        [Sound.POP] = (-27, ButtonSounds.Pop),
        [Sound.POPUP_OPEN] = (-27, ButtonSounds.Open),
        [Sound.CHAT_MESSAGE] = (-26, ButtonSounds.Message),
        [Sound.BLIP_ASCENDING] = (-24, ButtonSounds.Ascending),
        [Sound.ERROR_SMALL] = (-25, ButtonSounds.SmallError),
        [Sound.ERROR_LARGE] = (-22, ButtonSounds.LargeError),
        [Sound.GALLOP] = (-21, HoofSounds.Field),
        [Sound.TRAINING_GALLOP] = (-20, HoofSounds.Training),
        [Sound.TRAINING_WATER] = (-22, WaterSounds.Training),
        [Sound.TRAINING_GATE] = (-19, GateSounds.Training),
        [Sound.BELL_RING] = (-19, GateSounds.Bell),
        [Sound.REAR_GATE_CLOSE] = (-22, GateSounds.Close),
        [Sound.BARN_DOOR] = (-26, GateSounds.BarnDoor),
        [Sound.BUGLE] = (-19, BugleCall.ToTheTrack),
        [Sound.CROWD_LOOP] = (-20, CrowdSounds.Waiting),
        [Sound.CROWD_CHEER] = (-20, CrowdSounds.Cheer),
        [Sound.RAIN] = (-29, RainSound.Rain),
        [Sound.DING_NEIGH] = (-21, NeighSound.WithBell),
        [Sound.CAMERA_FLASH] = (-25, CameraSounds.Flash),
        [Sound.ZOOM_WHOOSH] = (-23, WhooshSounds.Zoom),
        [Sound.TIGHT_WHOOSH] = (-27, WhooshSounds.Tight),
        [Sound.PACK_OPEN] = (-22, RewardSounds.PackOpens),
        [Sound.VS_POINTS_COUNTUP] = (-23, RewardSounds.CountUp),
        [Sound.VS_POINTS_COUNTUP_BAD] = (-23, RewardSounds.CountDown),
        [Sound.DOOBER_LAUNCH] = (-29, RewardSounds.CoinJumps),
        [Sound.DOOBER_LAND] = (-27, RewardSounds.CoinLands),
        [Sound.STINGER_WIN] = (-18, Stingers.Win),
        [Sound.STINGER_LOSE] = (-21, Stingers.Lose),
        [Sound.KLV_TV_INTRO_STINGER] = (-18, Stingers.Broadcast),
        [Sound.KLV_TV_INTRO_COMMENTARY] = (-20, CommentarySound.Finish),
        [Sound.KLV_TOASTER_STINGER] = (-23, Stingers.Toaster),
    };

    public static Tape Make(Sound sound)
    {
        var (loudness, play) = All[sound];
        return sound is Sound.BACKGROUND_MUSIC or Sound.KLV_TV_THEME_LOOP ? play().LevelledAsWhole(loudness) : play().Levelled(loudness);
    }
}
