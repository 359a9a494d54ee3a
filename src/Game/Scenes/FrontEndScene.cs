namespace Klavern;

/// <summary>The barn with its yard, in which everything outside races plays.</summary>
public static class FrontEndScene
{
    public static void Build() { }
}
