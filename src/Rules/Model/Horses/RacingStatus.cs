namespace Klavern.Model;

public static class RacingStatus
{
    public const string Foal = "foal";
    public const string NotInStable = "not_in_stable";
    public const string Racing = "racing";
    public const string Retired = "retired";
    public const string Expired = "expired";
}
