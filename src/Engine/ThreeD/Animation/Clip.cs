namespace Klavern.Engine;

/// <summary>An animation clip. What it moves is the business of the model that plays it.</summary>
public abstract class Clip
{
    /// <summary>In seconds at speed 1; infinity for a still pose.</summary>
    public abstract double Length { get; }

    public virtual bool Loops => true;
}
