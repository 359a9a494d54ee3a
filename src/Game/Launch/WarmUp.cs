using Klavern.Engine;

namespace Klavern;

/// <summary>While the player looks at the hub, the views of his first month are read and their code is run once, so that each opens without a hitch.</summary>
internal static class WarmUp
{
    private const double SecondsBetweenLayouts = 0.1;

    private static readonly string[] Views =
    [
        "UIScreens/" + Screens.Screen_RaceHorses, "UIScreens/" + Screens.Screen_Training, "UIScreens/" + Screens.Screen_PreRaceOdds,
        "UIPopups/" + Popups.Popup_HorseInformation, "UIPopups/" + Popups.Screen_Quests, "UIPopups/" + Popups.Popup_Share,
    ];

    public static IEnumerator<Wait?> Run()
    {
        Assets.Load<Sprite>(SplashScreen.Picture)?.Unload();
        if (Barn3DHelper.Instance is { Barn: { } barn }) _ = Renderer.PaintAhead(barn);
        foreach (string view in Views)
        {
            yield return Wait.Seconds(SecondsBetweenLayouts);
            // A check builds all nodes of a layout, but shows none and calls nothing.
            foreach (var problem in Layouts.Check("Prefabs/" + view)) EngineLog.Error(problem.ToString());
        }
    }
}
