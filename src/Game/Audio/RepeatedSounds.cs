using Klavern.Engine;

namespace Klavern;

/// <summary>Keeps sounds alive that follow each other quickly, such as coins: no two of a kind start at once, and the pitch varies.</summary>
internal sealed class RepeatedSounds
{
    /// <summary>
    /// In seconds. A sound that follows its like sooner than the shortest gap is dropped, since both would sound like a broken one; after the longest gap the
    /// coins' scale begins anew.
    /// </summary>
    private const double ShortestGap = 0.045, LongestGap = 0.6;

    private const float Variety = 0.7f;

    /// <summary>The rising pitches of coins that land in a row; in half tones, as <see cref="Variety"/> is.</summary>
    private static readonly int[] CoinScale = [0, 2, 4, 7, 9, 12];

    private readonly Dictionary<Sound, (double At, int InRow)> _last = [];
    private readonly Random _random = new(161);

    /// <summary>Whether a sound may start: false when the same one has just begun.</summary>
    /// <param name="pitch">The one to play it at.</param>
    public bool Admit(Sound sound, out float pitch)
    {
        var (at, inRow) = _last.GetValueOrDefault(sound, (double.NegativeInfinity, 0));
        double gap = Clock.UnscaledTime - at;
        inRow = gap < LongestGap ? inRow + 1 : 0;
        pitch = MathF.Pow(2, HalfTones(sound, inRow) / 12);
        if (gap < ShortestGap) return false;
        _last[sound] = (Clock.UnscaledTime, inRow);
        return true;
    }

    private float HalfTones(Sound sound, int inRow) => sound switch
    {
        Sound.DOOBER_LAND => CoinScale[Math.Min(inRow, CoinScale.Length - 1)],
        Sound.TICK or Sound.BUTTON_SFX or Sound.POP or Sound.CAMERA_FLASH or Sound.REAR_GATE_CLOSE or Sound.DOOBER_LAUNCH =>
            Variety * (2 * _random.NextSingle() - 1),
        _ => 0,
    };
}
