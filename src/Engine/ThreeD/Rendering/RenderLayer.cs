namespace Klavern.Engine;

/// <summary>Cameras draw the layers they are asked to.</summary>
[Flags]
public enum RenderLayer
{
    Default = 1,
    TrackHorse = 2,
    BarnHorse = 4,
    TrackStatic = 8,
    Interface = 16,
    All = ~0,
}
