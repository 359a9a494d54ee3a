using Klavern.Engine;

namespace Klavern;

/// <summary>A shirt for every pattern, for owners without a picture. A pattern's name carries no colours, so each has its own.</summary>
public static class SilkPictures
{
    private const string Folder = "UI/Silks/";

    static SilkPictures()
    {
        ColorEnum[] cloths =
            [ColorEnum.RED_04, ColorEnum.BLUE_NORMAL_04, ColorEnum.GREEN_BLUE_05, ColorEnum.ORANGE_03, ColorEnum.PURPLE_04, ColorEnum.BLUE_LIGHT_04];
        foreach (var (i, pattern) in SilkPatterns.All.Keys.Index())
        {
            var cloth = pattern == SilkPatterns.Crested ? cloths[0] : cloths[i % cloths.Length];
            Add(pattern, new TeamColors(pattern, cloth, ColorEnum.WHITE, ColorEnum.YELLOW_02));
        }
    }

    /// <summary>What to show for an owner's picture. Where his colours are known, his shirt is the one that his jockey wears.</summary>
    public static string ToShow(string picture, TeamColors? colors)
    {
        if (colors == null || !SilkPatterns.All.ContainsKey(picture)) return picture;
        string name = $"{colors.Pattern} {colors.BaseColor} {colors.CrestColor} {colors.TrimColor}";
        if (!Assets.Exists<Texture>(Folder + name)) Add(name, new TeamColors(colors.Pattern, colors.BaseColor, colors.CrestColor, colors.TrimColor));
        return name;
    }

    /// <summary>As a sprite or a texture, shared by all. An unknown name is logged.</summary>
    public static T? Load<T>(string? pattern) where T : class
    {
        var picture = Assets.Load<T>(Folder + pattern);
        if (picture == null) Logger.Error("No profile pic found at " + Folder + pattern);
        return picture;
    }

    private static void Add(string name, TeamColors colors)
    {
        Assets.Add(Folder + name, () => JerseyPicture.Draw(colors.Pattern, colors));
        Assets.Add(Folder + name, () => new Sprite(colors.Pattern, Assets.Load<Texture>(Folder + name)!));
    }
}
