using System.Text.Json;
using Klavern.Engine;

namespace Klavern;

/// <summary>The texts of the widget sheet stand outside the translated tables, so that translators never see them.</summary>
internal static class WidgetSheetTexts
{
    public static void Use()
    {
        string file = Assets.Load<string>("Development/WidgetSheetTexts") ?? "{}";
        var texts = JsonSerializer.Deserialize<Dictionary<string, string>>(file)!;
        var game = TextSource.Lookup;
        TextSource.Lookup = key => texts.GetValueOrDefault(key) ?? game(key);
    }
}
