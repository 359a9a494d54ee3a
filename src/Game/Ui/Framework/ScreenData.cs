namespace Klavern;

/// <summary>One entry of the screen history.</summary>
public sealed record ScreenData(Screens Key, ScreenParams? Params)
{
    public bool HasAnyParams => Params != null;
}
