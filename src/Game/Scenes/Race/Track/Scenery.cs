using Klavern.Engine;

namespace Klavern;

/// <summary>Shows a named set of the racecourse's meshes where its node stands.</summary>
public sealed class Scenery : Component
{
    public string Set = "";
}
