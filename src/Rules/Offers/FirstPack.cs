namespace Klavern.Offers;

/// <summary>The card pack with which the tutorial teaches breeding.</summary>
public static class FirstPack
{
    public const string Id = "gacha_tutorial_single";
}
