namespace Klavern.Configuration;

/// <summary>Foods as the table of their effects names them.</summary>
public static class FoodNames
{
    public const string Water = "Water";
    public const string Hay = "Hay";
    public const string Oats = "Oats";
    public const string Treats = "Treats";
}
