namespace Klavern.Model;

public static class TrainingSurfaces
{
    public const string Dirt = "dirt";
    public const string Grass = "grass";
    public const string Gravel = "gravel";
    public const string Hill = "hill";
    public const string Gate = "gate";
    public const string Water = "water";
}
