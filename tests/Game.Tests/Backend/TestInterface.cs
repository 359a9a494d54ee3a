using Klavern.Engine;

namespace Klavern.Tests;

/// <summary>
/// Stub screens in the place of the game's own, so that a run without a window is about what happens, not how it looks. They last until the test ends
/// or restarts the game.
/// </summary>
internal static class TestInterface
{
    private const string View = """<Node is="TestView" at="fill"/>""";

    public static void Use() =>
        Stub(Screens.Screen_Splash, Screens.Screen_Login, Screens.Screen_AgeSelect, Screens.Screen_TeamColors, Screens.Screen_RaceHorses,
            Screens.Screen_ZAVORHome);

    public static void Stub(params Screens[] screens)
    {
        foreach (var screen in screens) Assets.StandIn(PathOf(screen), LayoutFile.Parse(View, PathOf(screen)));
    }

    public static void UseReal(Screens screen) => Assets.RemoveStandIn<LayoutFile>(PathOf(screen));

    /// <summary>As in a release without that screen.</summary>
    public static void LeaveOut(Screens screen) => Assets.StandIn<LayoutFile>(PathOf(screen), null);

    private static string PathOf(Screens screen) => "Prefabs/UIScreens/" + screen;
}

public sealed class TestView : UIScreenBase
{
    protected override void ScreenStart() { }
}
