using Klavern.Engine;
using static Klavern.FoodType;

namespace Klavern;

/// <summary>The feeding screen, after every training: one of four foods steers the horse's weight. The only way on is to feed.</summary>
public sealed class FeedingScreen : UIScreenBase
{
    private const string NewsKey = "new_grades";
    private const double SecondsToCheer = 0.6;

    /// <summary>The foods in the order of <see cref="FoodType"/> and of the buttons.</summary>
    private static readonly (string OfferId, LocalizationKey Advice)[] Foods =
        [("food_water_1", "feed_rec_water"), ("food_hay_1", "feed_rec_hay"), ("food_oats_1", "feed_rec_oats"), ("food_treats_1", "feed_rec_treats")];

    public HorseCardFull HorseCard = null!;
    public AnimatedDialogue Dialoguer = null!;
    public List<FeedingInfoComponent> FeedingButtons = [];
    public LevelUpFlash LevelUp = null!;

    private List<Meal> _meals = [];
    private VarianceAttribute _origWeight = null!;
    private Tween? _refusalPunch;
    private bool _inputLocked;

    /// <summary>Whether treats cannot be chosen yet: a new player is to learn on plain food.</summary>
    private static bool AreTreatsRefused => !TutorialManager.IsComplete(TutorialVersion.V3, TutorialSteps.V3.SecondAdvanceMonth);

    /// <param name="news">New grades that the player has not heard of yet.</param>
    public static void Open(string news = "") => UIManager.Instance.LoadScreen(Screens.Screen_Feeding, new ScreenParams
    {
        [NewsKey] = news,
        [ScreenParamHelper.HIDE_STATIC_BACKGROUND] = true,
        [ScreenParamHelper.FORCE_PREVIOUS_SCREEN] = Screens.SCREEN_NONE,
    });

    public static FoodType BestFood(int poundsUnderIdeal) => (FoodType)TrainingAdvice.FoodFor(poundsUnderIdeal) switch
    {
        FOOD_TREATS when AreTreatsRefused => FOOD_OATS,
        var food => food,
    };

    protected override void ScreenStart()
    {
        UIManager.Instance.LockHudButtons(true);
        var horse = User.CurrentHorse!;
        HorseCard.SetData(horse);
        _origWeight = horse.GetModule<RacingModule>().Weight;
        _meals = [.. Foods.Select(food => new Meal(OfferManager.GetStoreOffer(food.OfferId)!))];
        UIManager.SetAdvanceButtonVisibility.Raise(false);
        if (GetScreenParam<string>(NewsKey) is { Length: > 0 } news) CallAfter(SecondsToCheer, () => LevelUp.Cheer(news));
        if (FeedingButtons.Count != _meals.Count)
        {
            Logger.Warning("Different number of feeding options than assigned buttons!  "
                + "Please check to make sure all buttons were assigned in Feeding Screen.");
            return;
        }
        foreach (var (button, meal) in FeedingButtons.Zip(_meals))
        {
            button.SetData(meal.Offer, meal.Owned);
            button.IconWiggle.StopAndResetToZero();
        }
        DetermineBestFeedingOption();
    }

    /// <summary>Tidies up however the screen is left, also by a link from outside.</summary>
    protected override void OnDestroyed()
    {
        if (UIManager.Exists) UIManager.Instance.LockHudButtons(false);
    }

    public void DetermineBestFeedingOption()
    {
        var horse = User.CurrentHorse!;
        int missing = -horse.GetModule<RacingModule>().Weight.Offset;
        int best = (int)BestFood(missing);
        FeedingButtons[best].IconWiggle.StartWiggle();
        string offset = BkLoc.T("weightoffset", new BkLocHash("offset", Math.Abs(missing).ToDigits()));
        LocalizationKey advice = missing switch { < 0 => "feed_rec_heavy", 0 => "feed_rec_ideal", _ => Foods[best].Advice };
        Dialoguer.ReadOneLine(BkLoc.T(Wordings.Fresh(advice), new BkLocHash("horse", horse.Name, "offset", offset)));
    }

    public void OnFeedingSelected(int button)
    {
        var meal = _meals[button];
        if (meal.Food.FoodType == FOOD_TREATS && AreTreatsRefused) Refuse();
        else if (!meal.IsWater && meal.Owned == 0 && !User.Wallet.HasSufficientFunds(meal.Offer.VcPrice))
            PopupLoader.LoadInsufficientFundsPopup(meal.Offer.VcPrice);
        else OnCanFeed(button);
    }

    public void OnCanFeed(int button)
    {
        if (_inputLocked) return;
        _inputLocked = true;
        PopupFeedingConfirmation.Open(_meals[button].Offer, _origWeight, onClose: () => _inputLocked = false);
    }

    private void Refuse()
    {
        _refusalPunch ??= BkUtils.PunchScale(Dialoguer.Node.Parent!).OnEnd(() => _refusalPunch = null);
        AudioManager.Instance?.PlayErrorSmall();
        Dialoguer.ReadOneLine(BkLoc.T("feed_no_treats_yet"));
    }
}
