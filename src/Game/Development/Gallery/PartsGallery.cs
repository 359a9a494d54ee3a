/*
 * Opens widget sheet pages and screen objects, and switches layers such as the loading screen, the
 * HUD and the tutorial highlight. Sheet pages and screen objects go through Gallery.Replace, so
 * one of them takes the place of another, even of one from a different gallery page. The remaining
 * entries call the manager and are undone by their own counterparts or by "nothing".
 */
using Klavern.Engine;

namespace Klavern;

/// <summary>The widget sheet and the layers that lie over every screen.</summary>
internal sealed class PartsGallery : GalleryPage
{
    public override string Title => "Parts of screens";

    public override Dictionary<string, Action> Views => new()
    {
        ["horse"] = () => ShowPage("Horse"),
        ["pictures"] = () => ShowPage("Pictures"),
        ["portraits"] = () => ShowPage("Portraits"),
        ["small-parts"] = () => ShowPage("SmallParts"),
        ["spare-parts"] = () => ShowPage("SpareParts"),
        ["buttons"] = () => ShowPage("Buttons"),
        ["choices"] = () => ShowPage("Choices"),
        ["surfaces"] = () => ShowPage("Surfaces"),
        ["highlight"] = () => Manager.LockRectTransform(World.Find<TutorialTarget>()?.Rect, showArrows: true),
        ["rain"] = () => ShowOverScreen("UIRainOverlay"),
        ["photo"] = () => Manager.TakeScreenshot(),
        ["popup-button"] = () => ShowOverScreen(nameof(Screen_02)),
        ["tap-to-start"] = () => ShowOverScreen(nameof(Screens.Screen_TapToStart)),
        ["loading"] = () => Manager.ShowLoadingScreen(),
        ["loaded"] = () => Manager.HideLoadingScreen(),
        ["hud"] = () => Manager.LoadHUD(),
        ["nothing"] = () =>
        {
            PopupLoader.CloseAllPopups();
            Manager.SetNetworkInputLock(false);
            Manager.ClearTutorialLocks();
            // Destroys the view that Replace holds and leaves it holding none.
            Gallery.Replace(null);
        },
    };

    /// <summary>
    /// The argument is evaluated first, so the new object exists before Replace destroys the old
    /// one. Replace hands the same object back, which is why it can be given its parent here.
    /// </summary>
    private static void ShowOverScreen(string screenObject) => Gallery.Replace(Manager.InstantiateScreenObject(screenObject))!.SetParent(Manager.LayerScreen);

    /// <summary>A page of the widget sheet over the running screen.</summary>
    private static void ShowPage(string name)
    {
        // Must precede Instantiate, which builds the page that uses these texts.
        WidgetSheetTexts.Use();
        Gallery.Replace(Layouts.Instantiate("Prefabs/Development/Sheet/" + name, Manager.LayerOverlay));
    }
}
