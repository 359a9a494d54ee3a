namespace Klavern;

public enum KitQuality { Bronze, Silver, Gold }

/// <summary>An item that shows the player some of a horse's genes.</summary>
public abstract class GeneticKit(KitQuality quality) : DisplayableItem
{
    public KitQuality Quality { get; } = quality;

    /// <summary>How many genes it reveals.</summary>
    public int Reveals => (int)Quality * 2 + 2;

    public abstract bool DecodeGenes(Horse target);

    public override bool Equals(object? other) => other?.GetType() == GetType() && ((GeneticKit)other).Quality == Quality;
    public override int GetHashCode() => (int)Quality;
}
