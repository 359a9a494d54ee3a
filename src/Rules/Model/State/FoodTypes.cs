/*
 * Names four foods as string constants, so that code need not repeat the literals.
 */
namespace Klavern.Model;

public static class FoodTypes
{
    public const string Water = "Water";
    public const string Hay = "Hay";
    public const string Oats = "Oats";
    public const string Treats = "Treats";
}
