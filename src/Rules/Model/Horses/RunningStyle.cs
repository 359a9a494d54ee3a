namespace Klavern.Model;

public static class RunningStyle
{
    public const string Pacesetter = "PACESETTER";
    public const string Stalker = "STALKER";
    public const string Closer = "CLOSER";
    public const string Flexible = "FLEXIBLE";

    /// <summary>In the order in which the studs' table numbers them.</summary>
    public static IReadOnlyList<string> All { get; } = [Pacesetter, Stalker, Closer, Flexible];
}
