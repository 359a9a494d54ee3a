using Klavern.Engine;

namespace Klavern.Tests;

/// <summary>The stable's screens as players see them, where other tests put bare views.</summary>
internal static class StableScreen
{
    public static T Open<T>(Screens screen, ScreenParams? parameters = null) where T : UIScreenBase
    {
        string path = "Tests/" + screen;
        if (!Assets.Exists<LayoutFile>(path)) Assets.Add(path, () => LayoutFile.Read(ContentFolder.File($"layouts/Prefabs/UIScreens/{screen}.xml")));
        var view = Layouts.Instantiate<T>(path, UIManager.Instance.LayerScreen);
        view.Screen = screen;
        view.PassScreenParams(parameters);
        return view;
    }
}
