namespace Klavern.Model;

public static class HorseSkillLevel
{
    public const string Bad = "bad";
    public const string Ok = "ok";
    public const string Great = "great";

    /// <summary>In the order in which the studs' table numbers them.</summary>
    public static IReadOnlyList<string> All { get; } = [Bad, Ok, Great];
}
