using System.Numerics;

namespace Klavern;

/// <summary>
/// The barn's floor plan. A horse is drawn 2.25 units tall for each metre, and the barn is built around it. An aisle runs along Z with six stalls on
/// either side; the camera stands across the aisle from the stall it looks into.
/// </summary>
internal static class BarnPlan
{
    public const float Metre = 2.25f;

    public const int StallsPerSide = 6;
    public const float StallWidth = 9, StallDepth = 9, HalfAisle = 10.5f, HorseInStall = 3.6f, LoftHeight = 10.5f;
    public const float HalfLength = StallsPerSide * StallWidth / 2, HalfWidth = HalfAisle + StallDepth;

    /// <summary>
    /// Half the length of the aisle. It goes on beyond the stalls, so that the camera can swing round the outermost horses without leaving the barn.
    /// </summary>
    public const float HallEnd = HalfLength + 17;

    /// <summary>The headings of the stalls' locators on either side; the camera's limits are built around them.</summary>
    private const float EastHeading = 238, WestHeading = 64;

    /// <summary>How far the horse is turned from its locator's heading, which aims the camera: so it shows its side.</summary>
    public const float HorseTurn = -40;

    /// <summary>The place of a stall's horse. Stalls 0 to 5 lie in the east, the others opposite, counted back.</summary>
    public static (Vector3 Place, float Heading) Stall(int index)
    {
        var (corner, turn) = StallBox(index);
        return (corner + new Vector3(turn.Y == 0 ? HorseInStall : -HorseInStall, 0, 0), turn.Y == 0 ? EastHeading : WestHeading);
    }

    /// <summary>The middle of a stall's open side, and the turn of everything in it.</summary>
    public static (Vector3 Place, Vector3 Turn) StallBox(int index)
    {
        bool isEast = index < StallsPerSide;
        float along = (isEast ? index : 2 * StallsPerSide - 1 - index) - (StallsPerSide - 1) / 2f;
        return (new Vector3(isEast ? HalfAisle : -HalfAisle, 0, along * StallWidth), new Vector3(0, isEast ? 0 : 180, 0));
    }

    /// <summary>How far a player can turn the view of a horse in the pasture, in degrees.</summary>
    public const float PastureSwing = 45;

    /// <summary>
    /// The spots of the pasture, west of the barn and seen from the south-west: the barn on the right, meadows and hills on the left. They lie side by side
    /// across the view, so that no horse ever stands before or behind another.
    /// </summary>
    public static IReadOnlyList<(Vector3 Place, float Heading)> Pasture { get; } =
        [.. Enumerable.Range(0, 6).Select(i => (new Vector3(-38 - i * 11.2f, 0, -24 + i * 2.2f), 180f))];

    /// <summary>The place of a birth, in the meadow north of the barn, where a foal comes to its parents.</summary>
    public static readonly (Vector3 Place, float Heading) Birth = (new Vector3(-0.86f, 0, 114.75f), -110.933f);

    /// <summary>How high the close-up's spot hangs above the floor, for the camera to look at the rider and not at the hooves.</summary>
    public const float HeroHeight = 1.2f;

    /// <summary>
    /// The spot of the close-up. There is only one: a horse in new colours takes the old one's place, under a camera that the player may have turned.
    /// </summary>
    public static IReadOnlyList<(Vector3 Place, float Heading)> Hero { get; } = [(new Vector3(0, HeroHeight, -4.5f), 240)];
}
