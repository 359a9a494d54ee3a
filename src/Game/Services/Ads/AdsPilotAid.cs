/*
 * Named checks on the state around a rewarded ad: whether game and sound stand still, whether
 * looped music plays, and how many sponsor gifts wait, with null for a pass and otherwise a text
 * of what was found.
 */
using Klavern.Engine;
using Klavern.Model;

namespace Klavern;

internal sealed class AdsPilotAid : PilotAid
{
    public override Dictionary<string, Func<string, string?>> Checks => new()
    {
        ["game-still"] = _ => Clock.TimeScale != 0 ? "the game runs" : Sounds.Any() ? "a sound plays" : null,
        ["music"] = _ => Sounds.Any(source => source.Loops) ? null : "no music plays",
        ["sponsor-gifts"] = wanted =>
            User.Inbox.GetGiftsBySource(GiftSourceTypes.Adwatch).Count.ToDigits() is var count && count == wanted ? null : $"there are {count}",
    };

    /// <summary>
    /// Sources on other nodes than the audio manager's are ignored, and without an audio manager a
    /// source on a node does not match.
    /// </summary>
    private static IEnumerable<AudioSource> Sounds =>
        World.FindAll<AudioSource>().Where(source => source.IsPlaying && source.Node == AudioManager.Instance?.Node);
}
