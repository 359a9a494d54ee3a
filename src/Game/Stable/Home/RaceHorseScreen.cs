using Klavern.Engine;

namespace Klavern;

/// <summary>
/// The stable home screen, to which every stable action returns: one page for each horse, and behind them the barn, which looks at the horse of the
/// current page.
/// </summary>
public sealed partial class RaceHorseScreen : UIScreenBase
{
    private const string HorseKey = "force_show_horse_id";

    /// <summary>The wait before the first page is turned to: page changes and the barn need a moment after the pages were made.</summary>
    private const double SecondsUntilPageTurn = 0.05;

    public CanvasGroup MainScreenGroup = null!;
    public Carousel ScrollParent = null!;
    public Template LazyLoader = null!;
    public Template HorseButtonTemplate = null!;
    public Template HorseCardFull = null!;
    public Template PageDot = null!;
    public Node HorsePager = null!;
    public Node? NextButton;
    public Node? PreviousButton;
    public Node BreedingButton = null!;
    public Node AlreadyBred = null!;
    public Text AlreadyBredLabel = null!;
    public SlideButton BreedingSlide = null!;
    public Ticker BottomTicker = null!;
    public Node BottomOnlineTicker = null!;
    public Node PhotoButton = null!;

    /// <summary>Stands in where no horse in a stall has the way to the silks among its buttons.</summary>
    public Node SilksButton = null!;

    private PhotoMode Photo => Node.GetComponent<PhotoMode>()!;
    private HomeDrawers Drawers => Node.GetComponent<HomeDrawers>()!;

    protected override void OnCreate()
    {
        (MainScreenGroup.Alpha, MainScreenGroup.Usable) = (1, true);
        ListenToStrips();
        HorseSelectorRow.OnSelected += OnHorseSelected;
        UIManager.OnScreenLoad += OnLeaving;
        UIManager.Instance.TutorialLock.OnPointed += LightNextStep;
        if (UIManager.Exists) UIManager.Instance.StaticBackground.Alpha = 0;
    }

    /// <summary>Opens the screen on a horse's page, with a way back. To return home, use <see cref="UIUtils.ReturnToMainMenu"/>.</summary>
    public static void Open(string horseId) => UIManager.Instance.LoadScreen(Screens.Screen_RaceHorses,
        new ScreenParams { [HorseKey] = horseId, [ScreenParamHelper.HIDE_STATIC_BACKGROUND] = true });

    protected override void ScreenStart()
    {
        Barn3DHelper.SetActive(isBarnActive: true, useHeroShot: false);
        if (UnfedHorse.Find() is { } unfed)
        {
            User.Game.SelectedHorseID = unfed.ID;
            FeedingScreen.Open();
            return;
        }
        if (_firstRun) ShowCurrentMonth();
        PopulateListOfHorses();
        string? horseId = GetScreenParam(HorseKey, User.Game.SelectedHorseID);
        PerformTutorialStep();
        CallAfterUnscaled(SecondsUntilPageTurn, () => GoToSelectedHorsePage(horseId, animated: false));
        CheckSlideButtons();
    }

    /// <summary>Opens the drawers: breeding as the player left it, daily bonus and store when there is reason to go there.</summary>
    public void CheckSlideButtons()
    {
        if (User.Game.IsBreedingButtonExtended) BreedingSlide.OpenSlideButton();
        else BreedingSlide.CloseSlideButton();
        if (TutorialManager.IsMyTutorialDone()) Drawers.OpenWhereNeeded();
    }

    /// <summary>Refreshes the screen after a month, and when something about the horses has changed.</summary>
    public void UpdateScreenData()
    {
        if (!IsAlive) return; // a popup that asks for it can outlive the screen
        UIManager.Instance.RaiseScreenRefreshAsLoad(this);
        bool allDone = RefreshPages();
        if (!(TutorialManager.HACKIsForcedBreedingMonth && User.CurrentHorse is { BredToday: true })) ShowBouncyArrow(allDone);
        PerformTutorialStep();
        // A horse that grew up or retired has another page now: the view stays with the horse.
        GoToSelectedHorsePage(User.Game.SelectedHorseID, animated: false);
        BreedingHelperCheck();
    }
}
