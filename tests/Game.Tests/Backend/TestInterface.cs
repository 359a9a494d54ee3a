using Klavern.Engine;

namespace Klavern.Tests;

/// <summary>The game's own layers and popups with bare screens, so that a run without a window is about what happens, not how it looks.</summary>
internal static class TestInterface
{
    private const string View = """<Node is="TestView" at="fill"/>""";
    public static void Use()
    {
        foreach (var screen in (Screens[])[Screens.Screen_Splash, Screens.Screen_Login, Screens.Screen_AgeSelect, Screens.Screen_TeamColors, Screens.Screen_RaceHorses, Screens.Screen_LiveEvent])
            Add("Prefabs/UIScreens/" + screen, View);
        if (!Assets.Exists<LayoutFile>("Prefabs/UIPopups/PopupWithImage"))
            Assets.Add("Prefabs/UIPopups/PopupWithImage", () => Assets.Load<LayoutFile>("Prefabs/UIPopups/PopupGeneric"));
    }

    private static void Add(string path, string xml) => Assets.Add(path, () => LayoutFile.Parse(xml, path));
}

public sealed class TestView : UIScreenBase
{
    protected override void ScreenStart() { }
}
