using Klavern.Genes;

namespace Klavern.HorseViewer;

public enum Gait { Standing, Tired, Trot, Gallop, Celebration, Frozen }

/// <summary>What stands before the camera.</summary>
public sealed record Subject
{
    public string Coat { get; init; } = "bay";

    /// <summary>Takes the place of the named coat.</summary>
    public Genome? Genome { get; init; }

    public bool IsFoal { get; init; }
    public bool HasRider { get; init; }
    public bool IsWhipping { get; init; }
    public Gait Gait { get; init; }

    /// <summary>Place in the list of silks that players choose from.</summary>
    public int Silk { get; init; } = 16;

    public int Number { get; init; } = 7;
    public int Skin { get; init; } = 1;
}
