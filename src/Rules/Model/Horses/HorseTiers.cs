namespace Klavern.Model;

public static class HorseTiers
{
    public const string Newcomer = "NEWCOMER";
    public const string Maiden = "MAIDEN";
    public const string Rookie = "ROOKIE";
    public const string Amateur = "AMATEUR";
    public const string Professional = "PROFESSIONAL";
    public const string Expert = "EXPERT";
}
