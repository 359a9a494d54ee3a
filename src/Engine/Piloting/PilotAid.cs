namespace Klavern.Engine;

/// <summary>
/// What a feature adds to the pilot's language. A subclass in the feature's own folder is found by its type. Each entry gets the
/// step's last word, or "" without one, and answers null when all is well, else what is wrong.
/// </summary>
public abstract class PilotAid
{
    /// <summary><c>set name value</c>: done once.</summary>
    public virtual Dictionary<string, Func<string, string?>> Settings => [];

    /// <summary><c>check name</c>, <c>check name value</c>: asked in every frame until it holds.</summary>
    public virtual Dictionary<string, Func<string, string?>> Checks => [];
}
