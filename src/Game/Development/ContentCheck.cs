using System.Globalization;
using Klavern.Engine;

namespace Klavern;

/// <summary>What designers and translators can get wrong: layouts that name what does not exist, and letters that no font has.</summary>
internal static class ContentCheck
{
    private const string TextFolder = "GameAssets/Localization/";

    public static List<string> Run()
    {
        BkLoc.Init();
        BkLoc.LoadLanguageAssets(BkLoc.Language.English);
        WidgetSheetTexts.Use();
        return [.. Layouts.CheckAll().Select(problem => problem.ToString()), .. Assets.Paths<string>().Where(IsTextTable).SelectMany(CheckLetters)];
    }

    private static bool IsTextTable(string path) => path.StartsWith(TextFolder, StringComparison.Ordinal);

    private static IEnumerable<string> CheckLetters(string path)
    {
        string missing = FontFaces.MissingIn(string.Concat(Assets.Load<string>(path)!.Where(letter => !char.IsControl(letter)).Distinct()));
        if (missing.Length > 0) yield return string.Create(CultureInfo.InvariantCulture, $"{Assets.FileOf<string>(path)}(1): no font has {missing}");
    }
}
