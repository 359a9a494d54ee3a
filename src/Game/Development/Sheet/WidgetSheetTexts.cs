using System.Text.Json;
using Klavern.Engine;

namespace Klavern;

/// <summary>The texts of the widget sheet stand outside the translated tables, so that translators never see them.</summary>
internal static class WidgetSheetTexts
{
    /// <summary>Adds the sheet's texts to the game's own, for the preview of a single layout.</summary>
    public static void Use()
    {
        BkLoc.Init();
        string file = Assets.Load<string>("Development/WidgetSheetTexts") ?? "{}";
        var texts = JsonSerializer.Deserialize<Dictionary<string, string>>(file)!;
        var (lookup, createLabel) = (TextSource.Lookup, TextSource.CreateLabel);
        TextSource.Lookup = key => texts.GetValueOrDefault(key) ?? lookup(key);
        TextSource.CreateLabel = key => texts.ContainsKey(key) ? new KeyLabel { Key = key } : createLabel(key);
    }
}
