using Klavern.Configuration;
using Klavern.Engine;
using Klavern.Model;
using static Klavern.TrainingType;

namespace Klavern;

/// <summary>The training screen: three wheels and a boost for the selected horse, with a preview and the price.</summary>
public sealed partial class TrainingScreen : UIScreenBase
{
    public Template IconTemplate = null!;
    public Template BoostTemplate = null!;
    public HorseCardFull HorseCard = null!;
    public HorseBust Portrait = null!;
    public TrainingToggle SurfaceToggle = null!;
    public TrainingToggle CompetitionToggle = null!;
    public TrainingToggle ExertionToggle = null!;
    public TrainingBoostToggle BoostToggle = null!;
    public AnimatedButton TrainButton = null!;
    public Text CostLabel = null!;
    public Image CostIcon = null!;
    public Text ActionCostLabel = null!;

    private TrainingConfig _config = null!;
    /// <summary>The horse as it was before the training. Replies make the stable's horses anew, and leave this object as it is.</summary>
    private Horse _origHorse = null!;

    private VirtualCurrencyBundle Cost => TrainingChoice.CalculateTrainingCost(_origHorse, _config);

    private TrainingConfig Selection => TrainingChoice.Compose(SurfaceToggle.GetSelectedTrainingType(),
        CompetitionToggle.GetSelectedTrainingType(), ExertionToggle.GetSelectedTrainingType(), BoostToggle.GetCurrentOffer());

    public static void Open(bool withWayBack = true)
    {
        if (withWayBack) UIManager.Instance.LoadScreen(Screens.Screen_Training);
        else UIManager.Instance.LoadScreen(Screens.Screen_Training, previousScreen: Screens.SCREEN_NONE);
    }

    protected override void ScreenStart()
    {
        _origHorse = User.CurrentHorse!;
        if (_origHorse.FindModule<RacingModule>() == null)
        {
            Logger.Error("Horse passed to training screen that does not have attributes!");
            TrainButton.Usable = false;
            return;
        }
        _config = TrainingChoice.Compose(SURFACE_DIRT, COMP_SOLO, EXERTION_LIGHT);
        SurfaceToggle.Init(TrainingChoice.GetAvailableTrainingTypes(SURFACE_FIRST, SURFACE_LAST), IconTemplate, pageOffset: 1);
        CompetitionToggle.Init(TrainingChoice.GetAvailableTrainingTypes(COMP_FIRST, COMP_LAST), IconTemplate, pageOffset: 1);
        ExertionToggle.Init(TrainingChoice.GetAvailableTrainingTypes(EXERTION_FIRST, EXERTION_LAST), IconTemplate, pageOffset: 2);
        BoostToggle.Init(OfferManager.GetStoreOffers(OfferTag.training), BoostTemplate);

        HorseCard.SetData(_origHorse);
        Portrait.SetData(_origHorse);
        ActionCostLabel.Value = ActionDrip.GetCost(ConfigurationManager.RuntimeConfiguration, ActionTypes.TrainHorseAction).ToDigits();
        TrainButton.Usable = !_origHorse.TrainedToday;
        Barn3DHelper.Instance?.LookAtHorse(_origHorse);

        User.Wallet.OnVirtualCurrencyBalanceUpdate += OnVirtualCurrencyBalanceUpdate;
        TrainingToggle.OnToggle += OnToggle;
        TrainingBoostToggle.OnToggle += OnToggle;
        PerformTutorialStep();
        OnToggle();
    }

    public void OnToggle()
    {
        var selection = Selection;
        string? boostId = selection.AppliedTrainingBoost?.ID;
        if (boostId != null) Logger.Info("Selected boost id: " + boostId);
        AudioManager.Instance?.PlayTickSound();
        if (selection.Effect == null)
        {
            Logger.Error("Failed to find training config");
            return;
        }
        _config = selection;
        var horse = User.CurrentHorse!;
        HorseCard.AttribDisplay.InitializeBeforeAfter(
            horse.GetModule<RacingModule>().FullAttributes, TrainingManager.SimulateTrainedAttributes(horse, _config, boostId));
        AudioManager.Instance?.PlayBlipAscending();
        UpdateCostLabel();
        if (IsFirstTraining) AllowOnlyFirstTraining();
    }

    public void UpdateCostLabel()
    {
        var cost = Cost;
        CostIcon.Sprite = IconManager.SpriteFromVirtualCurrencyBundle(cost);
        CostLabel.Value = UIUtils.VirtualCurrencyAmount(cost, useKmb: true);
        CostLabel.Color = User.Wallet.HasSufficientFunds(cost) ? Color.White : ColorManager.UIColors[ColorEnum.RED];
        CostLabel.Node.KillTweens();
        BkUtils.SetLocalScale(CostLabel.Node, 1);
        BkUtils.PunchScale(CostLabel.Node);
    }

    public void FindBestTraining()
    {
        var best = IsFirstTraining ? FirstTraining : TrainingChoice.Recommend(User.CurrentHorse!, Selection);
        Logger.Info($"RECOMMENDING {best.Surface}{best.Competition}{best.Exertion}");
        SurfaceToggle.SetSelectedTrainingType(best.Surface);
        CompetitionToggle.SetSelectedTrainingType(best.Competition);
        ExertionToggle.SetSelectedTrainingType(best.Exertion);
        _config = Selection; // the wheels still turn, and Train can be pressed already
        UpdateCostLabel();
        AudioManager.Instance?.PlayChatMessage();
    }

    public void OnTrain()
    {
        if (!_isTrainingAllowed)
        {
            RefuseTraining();
            return;
        }
        if (IsFirstTraining) CompleteFirstTraining();
        if (!User.Wallet.HasSufficientFunds(Cost))
        {
            PopupLoader.LoadInsufficientFundsPopup(Cost);
            return;
        }
        TrainButton.Node.SetActive(false);
        ActionHelper.ConsumeActions(ActionTypes.TrainHorseAction, () => TakeBoostAndTrain(_config), onFail: () =>
        {
            OfferTrainingAgain();
            ActionPurchaseInterventionPopup.Open();
        });
    }

    private void TakeBoostAndTrain(TrainingConfig config)
    {
        PopupLoader.CloseAllPopups();
        if (config.AppliedTrainingBoost is { } boost && User.Inventory.FindBin(boost) is { } bin) Train(config, bin.Id);
        else if (config.AppliedTrainingBoostOffer is { IsFree: false } offer)
            PurchaseManager.Purchase(offer, (_, newItems) => Train(config, newItems.Keys.First()), (_, _) => OfferTrainingAgain());
        else Train(config, itemId: null);
    }

    /// <summary>Sends the training. When no answer comes the horse may have trained: only the popup's retry, which counts once, goes on from there.</summary>
    private void Train(TrainingConfig config, string? itemId) =>
        Game.TrainHorse(_origHorse.ID, config, itemId, () =>
        {
            UnfedHorse.Remember(User.CurrentHorse!);
            TrainingSimulationManager.Instance.Initialize(_origHorse, config);
        }, onFailure: () =>
        {
            if (Game.Failure.IsRefusal) OfferTrainingAgain();
            Game.Failure.ShowPopup();
        });

    private void OfferTrainingAgain()
    {
        if (!IsAlive) return;
        TrainButton.Node.SetActive(true);
        UpdateCostLabel();
    }

    /// <summary>Updates the price. While the training is being paid for, it stays as the player has accepted it.</summary>
    private void OnVirtualCurrencyBalanceUpdate(VirtualCurrencyBundle balance)
    {
        if (TrainButton.Node.Active) UpdateCostLabel();
    }
}
