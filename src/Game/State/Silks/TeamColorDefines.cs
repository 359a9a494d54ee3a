/*
 * Builds new silks from the default record in TeamColorRules on each call.
 */
namespace Klavern;

public static class TeamColorDefines
{
    public static TeamColors GetDefaultUserColor() => new(TeamColorRules.Default);
}
