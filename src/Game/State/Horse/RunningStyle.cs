namespace Klavern;

/// <summary>Where in the field a horse likes to run.</summary>
public enum RunningStyle
{
    PACESETTER = 0,
    STALKER = 1,
    CLOSER = 2,
    FLEXIBLE = 3,
}
