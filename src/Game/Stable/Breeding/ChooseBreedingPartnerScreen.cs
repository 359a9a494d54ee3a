/*
 * Sets up the breeding screen, watches its scrolling and controls the way to the store. OnCreate
 * connects the card and popup events to the list; ScreenStart shows the current horse, then
 * chooses the filters and only after that loads the list, which depends on them. OnFrame passes
 * the scroll speed to Fling, and when that reports the end, it stops the list and raises
 * OnScrollSettled.
 */
using Klavern.Configuration;
using Klavern.Engine;

namespace Klavern;

/// <summary>The breeding screen: the current horse above the list of studs to which the player has, or had, breeding rights.</summary>
public sealed partial class ChooseBreedingPartnerScreen : UIScreenBase
{
    private const int LastMonthOfOneRight = 5;

    public static BkEvent OnScrollSettled = new();
    public static BkEvent OnScrollStarted = new();

    public Template HorseCard = null!;
    public Node HorseCardParent = null!;
    public Text SubtitleLabel = null!;
    public ScrollView BreedingRightScrollRect = null!;
    public Node BreedButton = null!;
    public Text BreedCost = null!;

    private readonly Fling _fling = new();

    public static void Open(Screens? previousScreen = null)
    {
        var parameters = new ScreenParams { [ScreenParamHelper.SCREEN_TRANSITION] = TransitionTypes.APPEAR };
        if (previousScreen is { } previous) parameters[ScreenParamHelper.FORCE_PREVIOUS_SCREEN] = previous;
        UIManager.Instance.LoadScreen(Screens.Screen_ChooseBreedingPartner, parameters);
    }

    protected override void OnCreate()
    {
        BreedingRightSelector.OnSelected += OnRightsSelected;
        PopupSellBreedingRights.OnHorseSold += OnHorseSold;
        PopupRenewBreedingRights.OnHorseRenewed += OnHorseRenewed;
        Spinner.SetActive(true);
    }

    protected override void ScreenStart()
    {
        var card = HorseCard.Instantiate<HorseCardFull>(HorseCardParent);
        card.ShowPotentialAndAge(false);
        card.ShowFormRestWeight(false);
        card.SetData(User.CurrentHorse!);
        card.Node.GetComponentInChildren<HorseBust>()?.SetData(User.CurrentHorse!);
        BreedCost.Value = ActionDrip.GetCost(ConfigurationManager.RuntimeConfiguration, ActionTypes.BreedAction).ToDigits();
        // Stands behind the screen until a card is selected; OnRightsSelected then puts the stud
        // there.
        Barn3DHelper.ShowBehind(this, User.CurrentHorse);
        UIManager.OnScreenLoad += OnLeaving;
        ClearSelection();
        // Has to precede the load, which keeps only cards that match the filters. With an S stud
        // at zero rights and a B stud at two, it picks B and the active rights.
        SetInitialFilters();
        RefreshBreedingRights();
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        Barn3DHelper.ShowBehind(this, null);
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        if (!_fling.Ends(BreedingRightScrollRect.Velocity)) return;
        // Any speed left over would make Fling start a new scroll in the next frame and report its
        // end again.
        BreedingRightScrollRect.Velocity = 0;
        OnScrollSettled.Raise();
    }

    public void OnNewHorseButtonPressed()
    {
        bool hasFirstRight = User.Stable.Foals.Count == 0 && User.Inventory.GetBreedingContracts(includeToBeRenewed: false).Count > 0;
        // The limit is inclusive: with a right in hand and no foal yet, month 5 still refuses and
        // month 6 opens the store.
        if (TutorialManager.Version == TutorialVersion.V3 && User.Game.MonthsPlayed <= LastMonthOfOneRight && hasFirstRight)
        {
            AudioManager.Instance?.PlayErrorSmall();
            AudioManager.Instance?.PlayChatMessage();
            PopupLoader.ShowTutorialPopup("dont-get-more-breeding-rights");
            return;
        }
        // Closed here because OnLeaving acts only when a screen loads, and the store opens as a
        // popup.
        PopupLoader.KillTutorialPopup();
        PopupLoader.LoadInAppPurchasesPopup(StoreTabs.breeding);
    }

    /// <summary>Ends the scrolling of a list that has been creeping for some frames.</summary>
    private sealed class Fling
    {
        private const float SlowSpeed = 50;
        private const int SlowFrames = 10;

        private int _slowFrames;
        private bool _isScrolling;

        /// <summary>Whether the list should stop now. Call it once a frame.</summary>
        public bool Ends(float velocity)
        {
            // Stays set when the speed falls to zero, so a list that halts by itself is also
            // reported, while one that has not moved is not.
            _isScrolling |= velocity != 0;
            if (Math.Abs(velocity) >= SlowSpeed) _slowFrames = 0;
            else if (_isScrolling) _slowFrames++;
            // After the last fast frame, ten slow ones count up to 10 and still return false; the
            // eleventh ends the scroll. A fast frame in between starts the count anew.
            if (!_isScrolling || _slowFrames <= SlowFrames) return false;
            _isScrolling = false;
            return true;
        }
    }
}
