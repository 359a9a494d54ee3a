using Klavern.Model;

namespace Klavern;

internal static class SilkChecks
{
    public static void Check(Place place, TeamColors? colors)
    {
        if (!place.RequireValue(colors)) return;
        place["pattern"].RequireOneOf(colors.Pattern, JockeySilk.TextureList);
        CheckColor("jockey_base_color", colors.JockeyBaseColor);
        CheckColor("jockey_crest_color", colors.JockeyCrestColor);
        CheckColor("jockey_trim_color", colors.JockeyTrimColor);

        void CheckColor(string key, string color) => place[key].RequireOneOf(color, Enum.GetNames<ColorEnum>());
    }
}
