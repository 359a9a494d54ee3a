/*
 * Draws 0 to 99 from the shared generator; the lower fifty are heads.
 */
namespace Klavern;

public static class CoinFlip
{
    public static bool IsHeads() => SharedRandom.Range(0, 100) < 50;
}
