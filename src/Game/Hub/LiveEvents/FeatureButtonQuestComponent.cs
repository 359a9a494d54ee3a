using Klavern.Engine;
using Klavern.Model;

namespace Klavern;

/// <summary>One task of an event, and the way to where it is done. In the layout all that depends on its state begins hidden.</summary>
public sealed partial class FeatureButtonQuestComponent : LiveEventCard
{
    private static readonly string[] StableActions = ["train", "feed", "sell_horse", "retire_horse", "renew_lease", "rejuvenate_horse", "move_foal_to_stable"];

    public Node LockedPane = null!;
    public Text TitleText = null!;
    public Node ActionButton = null!;
    public Text ActionButtonText = null!;
    public ProgressBar QuestStatusBar = null!;

    private Action? _actionButtonCallback;

    public void SetData(Quest quest, NodeStatus status)
    {
        MyQuest = quest;
        TitleText.Value = BkLoc.T(quest.InfoShort);
        LockedPane.SetActive(status == NodeStatus.Locked);
        if (status == NodeStatus.Locked) return;
        if (quest.Awards is [var first, ..]) ShowAward(first);
        if (ShowStatus() is not { Status: QuestStatus.InProgress } progress) return;
        if (QuestsManager.HasQuestAction(quest, "race_win")) SetupRaceDetails();
        else
        {
            SetupActionButton();
            SetupProgressBar(BkLoc.T(quest.InfoLong), progress);
        }
    }

    public void OnActionButtonPressed()
    {
        Logger.Info("ACTION BUTTON!");
        _actionButtonCallback?.Invoke();
    }

    private void SetupActionButton()
    {
        if (StableActions.Any(action => QuestsManager.HasQuestAction(MyQuest, action)))
            ShowAction("MANAGE STABLE", () => UIManager.Instance.LoadScreen(Screens.Screen_RaceHorses, new ScreenParams
            {
                [ScreenParamHelper.HIDE_STATIC_BACKGROUND] = true,
                [ScreenParamHelper.FORCE_PREVIOUS_SCREEN] = Screens.Screen_ZAVORHome,
            }));
        else if (QuestsManager.HasQuestAction(MyQuest, "breed")) ShowAction("BREED A FOAL", () => ChooseBreedingPartnerScreen.Open(Screens.Screen_RaceHorses));
    }

    private void ShowAction(LocalizationKey label, Action action)
    {
        ActionButtonText.Value = BkLoc.T(label);
        _actionButtonCallback = action;
        ActionButton.SetActive(true);
    }

    private void SetupProgressBar(LocalizedString title, QuestProgress progress)
    {
        var (steps, share) = QuestRow.Describe(MyQuest, progress);
        QuestStatusBar.Node.SetActive(true);
        QuestStatusBar.SetData(title, steps, share, animate: true);
    }
}
