namespace Klavern;

/// <summary>The two pigments, white, and the colours that dilutions pull a coat towards.</summary>
public static class HorseColor
{
    public static readonly HorseGenes.Color Black = new(50, 50, 50, Alpha);
    public static readonly HorseGenes.Color White = new(255, 255, 255, Alpha);
    public static readonly HorseGenes.Color Chestnut = new(104, 58, 42, Alpha);
    public static readonly HorseGenes.Color DunTarget = new(124, 95, 93, Alpha);
    public static readonly HorseGenes.Color FlaxenTarget = new(252, 235, 207, Alpha);
    public static readonly HorseGenes.Color CreamTarget = new(193, 148, 106, Alpha);
    public static readonly HorseGenes.Color DoubleCreamTarget = new(238, 229, 219, Alpha);
    public static readonly HorseGenes.Color PearlTarget = new(188, 136, 126, Alpha);
    public static readonly HorseGenes.Color ChampagneTarget = new(232, 180, 141, Alpha);
    public static readonly HorseGenes.Color SilverDappleTarget = new(232, 229, 194, Alpha);

    private const int Alpha = 68;
}
