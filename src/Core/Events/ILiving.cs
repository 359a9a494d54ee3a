namespace Klavern;

/// <summary>The liveness check of an object that can be destroyed while others still hold a reference to it.</summary>
public interface ILiving
{
    bool IsAlive { get; }
}
