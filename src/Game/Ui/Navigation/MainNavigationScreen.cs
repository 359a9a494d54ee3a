/*
 * Passes page choices on to its carousel, either as the page to start on or as a turn to another
 * page, and opens itself with the stable behind it.
 */
using Klavern.Engine;

namespace Klavern;

/// <summary>Pages of screens side by side.</summary>
public sealed class MainNavigationScreen : UIScreenBase
{
    public Carousel MainNavPages = null!;

    public static void Open() => UIManager.Instance.LoadScreen(Screens.Screen_MainNavigation, Screens.Screen_RaceHorses);

    protected override void ScreenStart() { }

    public void SetStartingScreen(int page) => MainNavPages.StartPage = page;
    public void GoToPage(int page) => MainNavPages.GoToPage(page);
}
