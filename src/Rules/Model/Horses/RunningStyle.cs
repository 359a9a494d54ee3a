namespace Klavern.Model;

public static class RunningStyle
{
    public const string Pacesetter = "PACESETTER";
    public const string Stalker = "STALKER";
    public const string Closer = "CLOSER";
    public const string Flexible = "FLEXIBLE";
}
