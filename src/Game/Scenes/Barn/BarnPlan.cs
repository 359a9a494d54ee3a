using System.Numerics;

namespace Klavern;

/// <summary>
/// Where everything is. A horse is drawn 2.25 units tall for each metre, and the barn is built around it. An aisle runs
/// along Z with six stalls on either side; the camera stands across the aisle from the stall it looks into.
/// </summary>
static class BarnPlan
{
    public const float Metre = 2.25f;

    public const int StallsPerSide = 6;
    public const float StallWidth = 10.5f, StallDepth = 9, HalfAisle = 10.5f, HorseInStall = 3.6f;
    public const float HalfLength = StallsPerSide * StallWidth / 2, HalfWidth = HalfAisle + StallDepth;

    /// <summary>Headings of the locators; the camera's limits on either side are built around them.</summary>
    const float EastHeading = 238, WestHeading = 64;

    /// <summary>A locator's own heading aims the camera; this turn of the stall around it shows the horse from the side.</summary>
    public const float HorseTurn = -36;

    /// <summary>Stalls 0 to 5 lie in the east, the others opposite, counted back.</summary>
    public static (Vector3 Place, float Heading) Stall(int index)
    {
        bool isEast = index < StallsPerSide;
        float along = (isEast ? index : 2 * StallsPerSide - 1 - index) - (StallsPerSide - 1) / 2f;
        float x = HalfAisle + HorseInStall;
        return (new Vector3(isEast ? x : -x, 0, along * StallWidth), isEast ? EastHeading : WestHeading);
    }

    public static IReadOnlyList<(Vector3 Place, float Heading)> Pasture { get; } =
    [
        .. Enumerable.Range(0, 6).Select(i => (new Vector3(-52 - i % 2 * 9, 0, -34 + i * 14), 130f)),
    ];

    public static IReadOnlyList<(Vector3 Place, float Heading)> Hero { get; } = [(new Vector3(0, 0, -2), 205), (new Vector3(0, 0, 12), 205)];
}
