namespace Klavern.Engine;

/// <summary>The render layers. A camera draws those that it is asked to.</summary>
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
