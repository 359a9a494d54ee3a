using Klavern.Engine;

namespace Klavern;

/// <summary>
/// Shirts as pictures, for owners who have no other. The name of a pattern alone carries no colours, so each has its own; "Shirt_B_05 RED_04 WHITE
/// BLACK" also names base, crest and trim.
/// </summary>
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
        return colors.ToTeamColorsData().PictureName();
    }

    /// <summary>Loads a shirt as a sprite or a texture, shared by all. An unknown name is logged.</summary>
    public static T? Load<T>(string? pattern) where T : class
    {
        if (!Assets.Exists<Texture>(Folder + pattern) && ReadColors(pattern) is { } colors) Add(pattern!, colors);
        var picture = Assets.Load<T>(Folder + pattern);
        if (picture == null) Logger.Error("No profile pic found at " + Folder + pattern);
        return picture;
    }

    private static TeamColors? ReadColors(string? name) =>
        name?.Split(' ') is [var pattern, var first, var second, var third] && SilkPatterns.All.ContainsKey(pattern)
            && IsColor(first, out var cloth) && IsColor(second, out var crest) && IsColor(third, out var trim)
            ? new TeamColors(pattern, cloth, crest, trim)
            : null;

    private static bool IsColor(string name, out ColorEnum color) => Enum.TryParse(name, out color) && ColorManager.UIColors.ContainsKey(color);

    private static void Add(string name, TeamColors colors)
    {
        Assets.Add(Folder + name, () => JerseyPicture.Draw(colors.Pattern, colors));
        Assets.Add(Folder + name, () => new Sprite(colors.Pattern, Assets.Load<Texture>(Folder + name)!));
    }
}
