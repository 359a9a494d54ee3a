namespace Klavern;

/// <summary>Something with a place inside others, as a row has in the list that shows it.</summary>
public interface INested : ILiving
{
    /// <summary>Whether this lies inside the other; also true of itself.</summary>
    bool IsWithin(INested other);
}
