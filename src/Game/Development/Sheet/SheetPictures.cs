using Klavern.Engine;

namespace Klavern;

/// <summary>Every picture of every set, so that one can see whether one hand drew them.</summary>
public sealed class SheetPictures : Component
{
    public Node Sets = null!;
    public Template SetTitle = null!;
    public Template SetGrid = null!;
    public Template Picture = null!;

    protected override void OnFirstFrame()
    {
        foreach (var (title, set) in new (string, IconSet)[]
        {
            ("Currencies, food, features", GameData.GetCurrencyIcons()), ("", GameData.GetStableIcons()), ("", GameData.GetFeatureButtonIcons()),
            ("Training", GameData.GetTrainingIcons()), ("Trophies and weather", GameData.GetTrophyIcons()), ("", GameData.GetWeatherIcons()),
            ("Classes, crates, maps", GameData.GetRaceTierIcons()), ("", GameData.GetCrateImages()), ("", GameData.GetMapIcons()),
            ("Grades", GameData.GetGradeIcons()), ("Store", GameData.GetStoreIcons()), ("Flags", GameData.GetFlagSprites()),
        }) Add(title, set);
    }

    /// <summary>A set without a title goes on in the row of the one before.</summary>
    private void Add(string title, IconSet set)
    {
        if (title.Length > 0)
        {
            SetTitle.Instantiate<Text>(Sets).Value = title;
            SetGrid.Instantiate(Sets);
        }
        foreach (string name in set.Names) Picture.Instantiate<Image>(Sets.Children[^1]).Sprite = set[name];
    }
}
