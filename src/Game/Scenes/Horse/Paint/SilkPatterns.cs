/*
 * Decides which team colour shows at a place on the silks and paints shirt and cap textures from
 * that. A pattern is a function from a SilkPlace to a colour index; Draw runs it over the texels
 * of a shirt, turns the index into a channel with Share and softens the result. JerseyPicture
 * calls the same functions for its flat picture, so a changed pattern changes both. The helpers at
 * the end supply stripes, grids and shapes, measured in metres or in shares of a length.
 */
using System.Numerics;
using Klavern.Engine.Modelling;

namespace Klavern;

/// <summary>
/// The racing silks a player can choose from. A pattern says which of the three team colours shows at a place;
/// the picture holds them as shares in red (base), green (crest) and blue (trim).
/// </summary>
internal static class SilkPatterns
{
    /// <summary>
    /// These numbers are also the indices into the colour array of JerseyPicture, so they must stay
    /// 0 to 2 in this order.
    /// </summary>
    private const int Base = 0;
    private const int Crest = 1;
    private const int Trim = 2;

    public const string Crested = "Shirt_B_Brackwell";

    /// <summary>The crested shirt for races that are shown mirrored.</summary>
    public const string CrestedReversed = Crested + "_Reversed";

    /// <summary>
    /// In a chain of conditions the first match wins, so a sash or spot covers what is named after
    /// it. In Shirt_B_05 the sash is centred on X 0 at Up 0.52 and has moved to about -0.14 at Up
    /// 1, because the Up term shifts its middle. The keys also serve as texture names in
    /// HorseTextures.
    /// </summary>
    public static IReadOnlyDictionary<string, Func<SilkPlace, int>> All { get; } = new Dictionary<string, Func<SilkPlace, int>>
    {
        ["Shirt_B_01"] = at => at.IsCollar || at.IsCuff ? Crest : Base,
        ["Shirt_B_02"] = at => Hoops(at.IsSleeve ? at.Sleeve * 1.25f : at.Up, 3) ? Crest : Base,
        ["Shirt_B_03"] = at => at.IsSleeve ? Hoops(at.Sleeve, 3) ? Crest : Base : at.Up is > 0.38f and < 0.66f ? Crest : Base,
        ["Shirt_B_04"] = at => !at.IsSleeve && Wave(at.X / 0.075f) < 0.5f ? Crest : at.IsSleeve ? Trim : Base,
        ["Shirt_B_05"] = at => !at.IsSleeve && Within(at.X * 2.1f + (at.Up - 0.52f) * 0.62f, 0.10f) ? Crest : at.IsCuff ? Trim : Base,
        ["Shirt_B_06"] = at => !at.IsSleeve && Within(at.Side * 2.1f - MathF.Abs(at.Up - 0.5f) * 0.66f, 0.075f) ? Crest
            : at.IsSleeve && at.Sleeve > 0.5f ? Trim : Base,
        ["Shirt_B_07"] = at => at.X > 0 ? Base : Crest,
        ["Shirt_B_08"] = at => at.IsSleeve ? at.X > 0 ? Crest : Base : at.X > 0 == at.Up > 0.5f ? Base : Crest,
        ["Shirt_B_09"] = at => Wave((at.IsSleeve ? at.Sleeve * 3 : at.Up * 2.6f) + at.Side * (at.IsSleeve ? 0 : 5.5f)) < 0.5f ? Crest : Base,
        ["Shirt_B_10"] = at => !at.IsSleeve && Within(at.Up - 0.72f + at.Side * 2.4f, 0.11f) ? Crest
            : at.IsSleeve && Within(at.Sleeve - 0.4f, 0.09f) ? Trim : Base,
        ["Shirt_B_11"] = at => Diamonds(at, 0.105f, 0.36f) ? Crest : at.IsCuff || at.IsCollar ? Trim : Base,
        ["Shirt_B_12"] = at => Spots(at, 0.092f, 0.30f) ? Crest : at.IsCuff ? Trim : Base,
        ["Shirt_B_13"] = at => Stars(at) ? Crest : at.IsSleeve ? Trim : Base,
        ["Shirt_B_14"] = at => (Wave(Across(at) / 0.13f) < 0.5f) == (Wave(Along(at) / 0.13f) < 0.5f) ? Crest : Base,
        ["Shirt_B_15"] = at => at.IsSleeve ? at.Sleeve < 0.10f ? Trim : Crest : at.Up > 0.70f && at.Side > 0.075f ? Trim : Base,
        ["Shirt_B_16"] = at => !at.IsSleeve && Within(at.Side - 0.075f, 0.019f) ? Crest : at.IsSleeve && Wave(at.Sleeve * 2.5f + 0.2f) < 0.4f ? Trim : Base,
        [Crested] = at => Monogram(at, 1),
        [CrestedReversed] = at => Monogram(at, -1),
    };

    public static Bitmap Draw(SurfaceMap shirt, string pattern)
    {
        // An unknown pattern throws here, whereas JerseyPicture checks first and returns null.
        var colorAt = All[pattern];
        return Soften(shirt.Paint(texel => Share(colorAt(new SilkPlace(texel)))));
    }

    /// <summary>The cap shows the base colour, its button and its peak the crest's.</summary>
    public static Bitmap DrawCap(SurfaceMap cap) => cap.Paint(texel =>
    {
        // Dividing by the radii turns the shell into a ball of radius 1, so whatever stands out by
        // more than about a tenth takes the crest's colour.
        var onShell = (texel.Place - RiderJoints.Head - RiderHeadAnatomy.ShellAt) / RiderHeadAnatomy.ShellRadii;
        return Vector4.Lerp(Share(Base), Share(Crest), Curves.Smooth(1.085f, 1.11f, onShell.Length()));
    });

    /// <summary>Blurs the borders between the team colours by a texel: close to the camera hard ones would show as steps along every seam.</summary>
    private static Bitmap Soften(Bitmap hard) => Bitmap.Paint(hard.Width, hard.Height, (x, y) =>
    {
        // The weights are 4 in the middle, 2 beside it and 1 at the corners, 16 together, so the
        // shares still add up to 1. Beside a straight upright border a texel keeps 0.75 of its own
        // colour and takes 0.25 of the other. Clamping repeats the texels at the picture's edge.
        var sum = Vector4.Zero;
        for (int v = -1; v <= 1; v++)
        {
            for (int u = -1; u <= 1; u++)
            {
                var texel = hard.Pixels[Math.Clamp(y + v, 0, hard.Height - 1) * hard.Width + Math.Clamp(x + u, 0, hard.Width - 1)];
                sum += new Vector4(texel.R, texel.G, texel.B, texel.A) * ((2 - Math.Abs(u)) * (2 - Math.Abs(v)) / (16 * 255f));
            }
        }
        return sum;
    });

    /// <summary>
    /// Built when a crested shirt first needs it, then shared by later calls; Lazy lets several
    /// threads ask at once.
    /// </summary>
    private static readonly Lazy<Lettering> Initial = new(() => new Lettering("B"));

    private static Vector4 Share(int color) => new(color == Base ? 1 : 0, color == Crest ? 1 : 0, color == Trim ? 1 : 0, 1);

    private static int Monogram(SilkPlace at, int reading)
    {
        // Sleeve and collar are settled first, so the disc can only appear on the body.
        if (at.IsSleeve) return at.Sleeve is > 0.25f and < 0.38f ? Crest : at.IsCuff ? Trim : Base;
        if (at.IsCollar) return Trim;
        // On the back and on the chest, to be read from there.
        var onDisc = new Vector2((at.IsBack ? at.X : -at.X) * reading, (at.Up - 0.50f) * 0.42f);
        // Distances are in metres: beyond 0.105 lies plain cloth, from 0.094 outwards a ring of
        // trim, and inside it the crest's colour with the letter cut out in the base colour.
        if (onDisc.Length() > 0.105f) return Base;
        bool isLetter = Initial.Value.Cover(onDisc / 0.115f) > 0.5f;
        return isLetter ? Base : onDisc.Length() > 0.094f ? Trim : Crest;
    }

    /// <summary>
    /// A band fills 0.45 of its period. With a count of 3 one runs from 0.30 to 0.45 along the
    /// length.
    /// </summary>
    private static bool Hoops(float along, int count) => Wave(along * count + 0.1f) < 0.45f;

    /// <summary>
    /// Floor keeps the wave rising across zero: -0.25 gives 0.75, so stripes do not mirror at the
    /// shirt's middle.
    /// </summary>
    private static float Wave(float x) => x - MathF.Floor(x);

    private static bool Within(float x, float reach) => MathF.Abs(x) < reach;

    /// <summary>How far a place lies along the shirt or the sleeve, and around it, in metres.</summary>
    private static float Along(SilkPlace at) => at.IsSleeve ? at.Sleeve * 0.55f : at.Up * 0.42f;

    private static float Across(SilkPlace at) => at.IsSleeve ? at.X * 1.6f : at.X;

    private static Vector2 InGrid(SilkPlace at, float size, float offset)
    {
        // Row and height within the cell must use the same offset, or the sideways shift of even
        // rows would start in the middle of a cell. The result runs from -0.5 to 0.5 around the
        // cell's centre.
        float row = MathF.Floor(Along(at) / size + offset);
        return new Vector2(Wave(Across(at) / size + (row % 2 == 0 ? 0.5f : 0)) - 0.5f, Wave(Along(at) / size + offset) - 0.5f);
    }

    private static bool Diamonds(SilkPlace at, float size, float reach)
    {
        Vector2 place = Vector2.Abs(InGrid(at, size, 0.2f));
        // With a reach of 0.36 the diamond is 0.36 of a cell to the side and 0.45 up, which stays
        // clear of the cell's border.
        return place.X + place.Y * 0.8f < reach;
    }

    private static bool Spots(SilkPlace at, float size, float reach) => InGrid(at, size, 0.35f).Length() < reach;

    private static bool Stars(SilkPlace at)
    {
        if (at.IsSleeve) return false;
        var place = InGrid(at, 0.135f, 0.3f);
        // Point is 0 at the five tips, the first straight up, and 1 halfway between them, so the
        // outline runs from radius 0.40 in to 0.165.
        float angle = MathF.Atan2(place.X, place.Y), point = MathF.Abs(Wave(angle / MathF.Tau * 5 + 0.5f) - 0.5f) * 2;
        return place.Length() < 0.40f - 0.235f * point;
    }
}
