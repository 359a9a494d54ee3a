/*
 * Builds each racegoer as a list of limbs, thick lines with a radius at either end, and turns the
 * lists into one picture. Paint makes a figure once for each band, and then asks ColorAt of the
 * right figure for every pixel. The order in which limbs are added is the order in which they
 * cover each other, from back to front. The random draws must also keep their order and number, or
 * a figure would change its looks between bands. Uv points into the first band; each further band
 * lies a quarter of the picture lower.
 */
using System.Numerics;
using Klavern.Engine.Modelling;

namespace Klavern;

/// <summary>
/// Paints racegoers from rounded limbs, in metres from between their feet. The picture has four bands: each of them at rest, the same
/// one cheering, and both in the rain, in dark coats and every other one under an umbrella.
/// </summary>
internal sealed class PeoplePicture
{
    public const int Figures = Columns * Rows;

    /// <summary>The height of a spectator's card in the racecourse's units, with room for raised arms and a jump; a card is half as wide.</summary>
    public const float CardHeight = Metres * 1.4f;

    private const int Bands = 4, Columns = 32, Rows = 2, Width = 64, Height = 128;
    /// <summary>
    /// The height of a card in metres. A card is 64 by 128 pixels, so it reaches 0.575 to either
    /// side of the middle.
    /// </summary>
    private const float Metres = 2.3f;

    private static readonly Vector3[] Skins = [new(0.80f, 0.60f, 0.48f), new(0.74f, 0.53f, 0.41f), new(0.60f, 0.42f, 0.30f), new(0.38f, 0.25f, 0.18f)];
    /// <summary>
    /// The first colour is also that of all shoes.
    /// </summary>
    private static readonly Vector3[] Hairs = [new(0.12f, 0.09f, 0.08f), new(0.28f, 0.18f, 0.11f), new(0.60f, 0.46f, 0.26f), new(0.55f, 0.54f, 0.52f)];
    private static readonly Vector3[] Suits = [new(0.14f, 0.18f, 0.30f), new(0.22f, 0.22f, 0.25f), new(0.60f, 0.53f, 0.42f), new(0.38f, 0.41f, 0.46f),
        new(0.22f, 0.31f, 0.43f), new(0.33f, 0.26f, 0.19f)];
    /// <summary>
    /// The first colour stands twice, which doubles its chance to 2 in 9; it also serves as the
    /// shirt front under a suit.
    /// </summary>
    private static readonly Vector3[] Summer =
    [
        new(0.84f, 0.82f, 0.77f), new(0.84f, 0.82f, 0.77f), new(0.56f, 0.22f, 0.22f), new(0.74f, 0.65f, 0.40f), new(0.45f, 0.60f, 0.76f),
        new(0.80f, 0.52f, 0.56f), new(0.22f, 0.45f, 0.40f), new(0.25f, 0.33f, 0.52f), new(0.56f, 0.48f, 0.66f),
    ];

    private static readonly Vector3[] Coats =
    [
        new(0.12f, 0.16f, 0.25f), new(0.17f, 0.18f, 0.20f), new(0.20f, 0.25f, 0.20f), new(0.30f, 0.15f, 0.16f), new(0.38f, 0.33f, 0.25f),
        new(0.13f, 0.23f, 0.25f),
    ];
    private static readonly Vector3[] Umbrellas =
    [
        new(0.10f, 0.11f, 0.14f), new(0.10f, 0.27f, 0.20f), new(0.13f, 0.20f, 0.38f), new(0.45f, 0.13f, 0.14f), new(0.12f, 0.13f, 0.16f),
        new(0.72f, 0.50f, 0.16f),
    ];

    private static readonly Vector3[] Straw = [new(0.74f, 0.66f, 0.48f)];

    /// <summary>
    /// Later limbs are painted over earlier ones.
    /// </summary>
    private readonly List<(Vector2 From, Vector2 To, float FromRadius, float ToRadius, Vector3 Color)> _limbs = [];
    private readonly Random _random;

    private PeoplePicture(int figure, bool isCheering, bool isRaining)
    {
        // Seeded by the figure alone, so that the same person comes out in all four bands.
        _random = new Random(figure * 13 + 5);
        // Figures 0 and 1 wear dresses, 2 a suit, and 3 neither, so its top is a summer colour.
        bool wearsDress = figure % 5 < 2, wearsSuit = !wearsDress && figure % 3 > 0;
        // Each choice takes one draw however long its list is, so rain changes the coat but not
        // what is drawn after it.
        Vector3 skin = Any(Skins), hair = Any(Hairs), top = Any(isRaining ? Coats : wearsSuit ? Suits : Summer);
        var legs = wearsDress ? skin : Any(Suits) * (isRaining ? 0.7f : 1);
        float girth = wearsDress ? 0.135f : 0.15f + 0.03f * _random.NextSingle(), stance = 0.06f + 0.06f * _random.NextSingle();
        // Long hair comes first, to hang behind the neck and shoulders.
        if (wearsDress) Limb(new(0, 1.63f), new(0, 1.46f), 0.11f, 0.12f, hair);
        foreach (float side in (float[])[-1, 1])
        {
            Limb(new(side * 0.075f, 0.9f), new(side * stance, 0.1f), 0.092f, wearsDress ? 0.036f : 0.058f, legs);
            Limb(new(side * stance, 0.07f), new(side * (stance + 0.04f), 0.06f), 0.045f, 0.04f, Hairs[0]);
        }
        if (wearsDress) Limb(new(0, 1.05f), new(0, 0.72f), 0.125f, 0.21f, top);
        Limb(new(0, 1.29f), new(0, wearsDress ? 1.1f : 1), girth + 0.015f, girth - 0.005f, top);
        Limb(new(0.03f - girth, 1.38f), new(girth - 0.03f, 1.38f), 0.07f, 0.07f, top);
        if (wearsSuit && !isRaining) Limb(new(0, 1.42f), new(0, 1.16f), 0.05f, 0.008f, Summer[0]);
        foreach (float side in (float[])[-1, 1]) AddArm(side, girth, isCheering, top, wearsSuit || isRaining ? top : skin, skin);
        AddHead(skin, hair, isRaining ? Coats : wearsDress ? Summer : Straw);
        // Comes last, to cover hat and arms, and so that its draws shift nothing else.
        if (isRaining && figure % 2 == 0) AddUmbrella();
    }

    public static Bitmap Paint()
    {
        // Bands in order: at rest, cheering, at rest in rain, cheering in rain. Entry 65 is figure
        // 1 cheering.
        var people = Enumerable.Range(0, Bands * Figures)
            .Select(i => new PeoplePicture(i % Figures, isCheering: i / Figures % 2 == 1, isRaining: i >= 2 * Figures)).ToArray();
        // Pixel rows count downwards but heights upwards, hence the subtraction from Height. Pixel
        // (70, 300) falls in column 1 of row 2, which is entry 65.
        return Bitmap.Paint(Columns * Width, Bands * Rows * Height, (x, y) =>
            people[y / Height * Columns + x / Width].ColorAt(new Vector2(x % Width + 0.5f - Width / 2, Height - y % Height) * Metres / Height));
    }

    /// <param name="side">From -1 at the left of the card to 1.</param>
    public static Vector2 Uv(int figure, float side, float up) =>
        new((figure % Columns + 0.5f + side / 2) / Columns, (figure / Columns + 0.99f - up * 0.95f) / (Bands * Rows));

    private void AddArm(float side, float girth, bool isCheering, Vector3 sleeve, Vector3 forearm, Vector3 skin)
    {
        // The draw stands before isCheering on purpose: the other way round, a figure at rest
        // would skip it and get another hat. When cheering, the right arm is always up, the left
        // one in two cases of three.
        bool isBent = _random.Next(3) == 0, isRaised = (_random.Next(3) > 0 || side > 0) && isCheering;
        Vector2 shoulder = new(side * (girth + 0.01f), 1.37f), elbow = shoulder + new Vector2(side * (isRaised ? 0.15f : 0.06f), isRaised ? 0.23f : -0.28f);
        // A raised arm overrules a bent one. Its hand ends at 1.37 + 0.23 + 0.29 = 1.89 metres.
        var hand = elbow + (isRaised ? new Vector2(side * 0.03f, 0.29f) : isBent ? new Vector2(-side * 0.16f, 0.08f) : new Vector2(-side * 0.01f, -0.26f));
        Limb(shoulder, elbow, 0.058f, 0.047f, sleeve);
        Limb(elbow, hand, 0.045f, 0.036f, forearm);
        Limb(hand, hand, 0.044f, 0.044f, skin);
    }

    private void AddHead(Vector3 skin, Vector3 hair, Vector3[] felts)
    {
        Limb(new(0, 1.55f), new(0, 1.47f), 0.045f, 0.048f, skin * 0.85f);
        // The face goes over this disc and leaves a border of hair above and beside it.
        Limb(new(0, 1.66f), new(0, 1.64f), 0.102f, 0.102f, hair);
        Limb(new(0.008f, 1.625f), new(0.008f, 1.58f), 0.082f, 0.07f, skin);
        foreach (float eye in (float[])[-0.026f, 0.044f]) Limb(new(eye, 1.625f), new(eye, 1.625f), 0.014f, 0.014f, skin * 0.45f);
        if (_random.Next(2) == 0) return;
        var felt = Any(felts);
        // Compares the arrays themselves: only a dress in dry weather passes Summer and gets the
        // wide, tilted brim.
        float brim = felts == Summer ? 0.21f : 0.14f, tilt = felts == Summer ? 0.035f : 0;
        Limb(new(-0.025f, 1.74f), new(0.025f, 1.74f), 0.07f, 0.07f, felt);
        Limb(new(-brim, 1.695f - tilt), new(brim, 1.695f + tilt), 0.02f, 0.02f, felt);
    }

    /// <summary>A dome of cloth over four dark ribs.</summary>
    private void AddUmbrella()
    {
        // With the greatest lean and the cloth's thickness the rim reaches 0.42 + 0.08 + 0.028 =
        // 0.528 metres, just inside the card's 0.575.
        const float reach = 0.42f, rim = 1.88f, height = 0.21f;
        var cloth = Any(Umbrellas);
        float lean = 0.08f * _random.NextSingle();
        Vector2 top = new(lean, rim + height);
        Limb(new(0.13f, 1.18f), top, 0.012f, 0.012f, new(0.3f));
        // Bars of cloth 0.042 apart and 0.056 thick overlap into a closed dome. At up = 0.6 the
        // half width is 0.8 of the reach.
        for (float up = 0; up < 1; up += 0.2f)
        {
            float half = reach * MathF.Sqrt(1 - up * up);
            Limb(new(lean - half, rim + height * up), new(lean + half, rim + height * up), 0.028f, 0.028f, cloth);
        }
        foreach (float rib in (float[])[-0.62f, -0.2f, 0.2f, 0.62f]) Limb(top, new(lean + rib * reach, rim), 0.004f, 0.011f, cloth * 0.7f);
        Limb(top, top + new Vector2(0, 0.07f), 0.014f, 0.01f, new(0.3f));
    }

    private void Limb(Vector2 from, Vector2 to, float fromRadius, float toRadius, Vector3 color) => _limbs.Add((from, to, fromRadius, toRadius, color));

    private Vector3 Any(Vector3[] colors) => colors[_random.Next(colors.Length)];

    /// <summary>Limbs are lit from the upper left. Around them the colour goes on unseen, since smaller versions of the picture mix it in.</summary>
    private Vector4 ColorAt(Vector2 place)
    {
        var (color, nearest) = (Vector3.Zero, float.MaxValue);
        foreach (var (from, to, fromRadius, toRadius, paint) in _limbs)
        {
            // The nearest point of the limb's axis, from 0 to 1. Hands and eyes have no length,
            // and dividing by it would give no number.
            float along = from == to ? 0 : Math.Clamp(Vector2.Dot(place - from, to - from) / (to - from).LengthSquared(), 0, 1);
            float radius = float.Lerp(fromRadius, toRadius, along);
            var away = place - Vector2.Lerp(from, to, along);
            float outside = away.Length() - radius;
            // Inside a limb, outside is negative and the colour is always replaced, so the last
            // limb wins. Beyond all limbs the nearest one gives the colour.
            if (outside < MathF.Max(nearest, 0)) color = paint * (0.88f + 0.17f * Math.Clamp((0.5f * away.Y - away.X) / radius, -1, 1));
            nearest = MathF.Min(nearest, outside);
        }
        // The edge fades over 0.028 metres, about one and a half pixels of 2.3 / 128 = 0.018.
        return new Vector4(color, Curves.Smooth(0.014f, -0.014f, nearest));
    }
}
