namespace Klavern;

/// <summary>Kinds of local notifications. One of each can wait at a time; the names are stored on the device.</summary>
public static class NotificationTypes
{
    public const string COME_BACK_D1 = "COME_BACK_D1";
    public const string COME_BACK_D2 = "COME_BACK_D2";
    public const string COME_BACK_D3 = "COME_BACK_D3";
    public const string COME_BACK_D7 = "COME_BACK_D7";
    public const string COME_BACK_D14 = "COME_BACK_D14";
    public const string COME_BACK_D21 = "COME_BACK_D21";
    public const string COME_BACK_D30 = "COME_BACK_D30";
    public const string ENERGY_RECHARGE = "ENERGY_RECHARGE";
    public const string DAILY_BONUS = "DAILY_BONUS";
    public const string SEASON_STARTING = "SEASON_STARTING";
    public const string SEASON_HALFWAY = "SEASON_HALFWAY";
    public const string SEASON_ONE_DAY_LEFT = "SEASON_ONE_DAY_LEFT";
    public const string SEASON_ONE_HOUR_LEFT = "SEASON_ONE_HOUR_LEFT";
}
