namespace Klavern.Model;

public static class HorseSkillName
{
    public const string LeftTurn = "LeftTurn";
    public const string RightTurn = "RightTurn";
    public const string Dirt = "Dirt";
    public const string Grass = "Grass";
    public const string Mudder = "Mudder";
}
