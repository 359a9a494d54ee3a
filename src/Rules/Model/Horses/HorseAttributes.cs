namespace Klavern.Model;

public static class HorseAttributes
{
    public const string Speed = "SPEED";
    public const string Stamina = "STAMINA";
    public const string Start = "START";
    public const string Burst = "BURST";
    public const string Heart = "HEART";
    public const string Temper = "TEMPER";
    public const string Form = "FORM";
    public const string Energy = "ENERGY";
    public const string Weight = "WEIGHT";
}
