using System.Numerics;
using Klavern.Engine;

namespace Klavern;

/// <summary>The drawn jockey who speaks after a race, with the skin, the hair and the eyes of the rider, and in the stable's colour.</summary>
public sealed class JockeyPortrait : Component
{
    private const string Head = "jockey", ClosedEyes = "jockey-blink";

    /// <summary>The drawing's own inks, of which the first is plain skin.</summary>
    private static readonly string[] SkinInks = ["#D9A078", "#9A5E3E", "#F3CCA6", "#CF6A50", "#B9725C", "#9C5846", "#BD835F"];
    private const string HairInk = "#33200F", IrisInk = "#5A3A1E";

    public Image Face = null!, JockeyShirt = null!, Lids = null!;

    static JockeyPortrait()
    {
        foreach (string skin in FacePainter.Names)
        {
            Assets.Add(PathOf(Head, skin), () => Draw(Head, skin));
            Assets.Add(PathOf(ClosedEyes, skin), () => Draw(ClosedEyes, skin));
        }
    }

    /// <summary>Without cap and shirt, which are drawn over it.</summary>
    public static Sprite? HeadOf(Jockey jockey) => Assets.Load<Sprite>(PathOf(Head, jockey.Skin));

    public void SetData(Jockey? jockey, TeamColors colors)
    {
        JockeyShirt.Color = SilkStripes.Cloth(colors.BaseColor);
        if (jockey == null) return;
        Face.Sprite = HeadOf(jockey);
        Lids.Sprite = Assets.Load<Sprite>(PathOf(ClosedEyes, jockey.Skin));
    }

    private static string PathOf(string picture, string skin) => $"JockeyPortrait/{picture}/{skin}";

    private static Sprite Draw(string picture, string skin)
    {
        var rider = FacePainter.ColorsOf(skin);
        var change = rider.Skin / ColorOf(SkinInks[0]);
        string svg = File.ReadAllText(Assets.FileOf<Sprite>(picture)!).Replace(HairInk, Ink(rider.Hair)).Replace(IrisInk, Ink(rider.Iris));
        foreach (string ink in SkinInks) svg = svg.Replace(ink, Ink(ColorOf(ink) * change));
        return new Sprite(picture, Icon.Parse(svg));
    }

    private static Vector3 ColorOf(string ink)
    {
        int rgb = Convert.ToInt32(ink[1..], 16);
        return new Vector3(rgb >> 16, rgb >> 8 & 255, rgb & 255) / 255;
    }

    private static string Ink(Vector3 color)
    {
        var rgb = Vector3.Clamp(color, Vector3.Zero, Vector3.One) * 255;
        return $"#{(int)rgb.X:X2}{(int)rgb.Y:X2}{(int)rgb.Z:X2}";
    }
}
