using Klavern.Engine;

namespace Klavern;

/// <summary>Checks for what designers and translators can get wrong: layouts that name what does not exist, and faulty texts.</summary>
internal static class ContentCheck
{
    public static List<string> Run()
    {
        BkLoc.Init();
        BkLoc.LoadLanguageAssets(BkLoc.Language.English);
        WidgetSheetTexts.Use();
        return [.. Layouts.CheckAll().Select(problem => problem.ToString()), .. TextCheck.Problems()];
    }
}
