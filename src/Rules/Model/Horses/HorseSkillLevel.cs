namespace Klavern.Model;

public static class HorseSkillLevel
{
    public const string Bad = "bad";
    public const string Ok = "ok";
    public const string Great = "great";
}
