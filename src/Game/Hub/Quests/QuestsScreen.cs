using Klavern.Engine;
using Klavern.Model;

namespace Klavern;

/// <summary>
/// The quests popup, one category at a time. A claim shows in the wallet at once and waits with the others: they go to the server together on "claim
/// all", with a quest that brings a card, or when the popup closes.
/// </summary>
public sealed partial class QuestsScreen : UIPopupBase
{
    /// <summary>How long before a list's end its claims are sent: then the server forgets its quests.</summary>
    private static readonly TimeSpan LastCall = TimeSpan.FromSeconds(10);

    private const string EventKey = "is_about_event";

    public Button ClaimAllButton = null!;
    public Text ClaimText = null!;

    private readonly List<string> _questIdsToClaim = [];

    /// <summary>The quests that are complete, of a running list, and not yet claimed on this screen.</summary>
    private List<string> ClaimableQuests =>
    [
        .. QuestsManager.AllLists.Where(QuestsManager.CheckIfQuestListIsActive).SelectMany(QuestsManager.GetQuestsOfList)
            .Where(quest => QuestsManager.GetUserQuestProgress(quest)?.Status == QuestStatus.Complete).Select(quest => quest.ID).Except(_questIdsToClaim),
    ];

    public static void Open() => Open(isAboutEvent: false);

    /// <param name="isAboutEvent">Begins with the event's quests, if one is running.</param>
    public static void Open(bool isAboutEvent, Action? onClose = null)
    {
        var parameters = new ScreenParams { [EventKey] = isAboutEvent };
        if (onClose != null) parameters[ScreenParamHelper.CLOSE_CALLBACK] = new BkAction(onClose);
        QuestsManager.WithTodaysQuests(() => PopupLoader.LoadPopup(Popups.Screen_Quests, parameters));
    }

    protected override void PopupStart()
    {
        EndTutorial();
        HasOneSecondTickTimer = true;
        QuestRow.OnClaimed += OnQuestClaimed;
        foreach (string id in ClaimableQuests) Logger.Debug("Claimable quest: " + id);
        UpdateClaimAllButton();
        InitializeButtons();
        SetDefaultButtonHighlights();
    }

    protected override void OnPopupDestroyed()
    {
        if (UIManager.Exists) ClaimAllPendingQuests(isLeaving: true);
    }

    /// <summary>Opening the quests is the tutorial's last step; the closing step goes with it.</summary>
    private static void EndTutorial()
    {
        if (TutorialManager.IsComplete(TutorialVersion.V3, TutorialSteps.V3.ChecklistIntro)) return;
        TutorialStepReporter.ReportTutorialStepCompleted(TutorialVersion.V3, TutorialSteps.V3.ChecklistIntro);
        TutorialManager.Complete(TutorialSteps.V3.ChecklistIntro, reportToServerImmediately: true,
            static () => TutorialStepReporter.ReportTutorialStepCompleted(TutorialVersion.V3, TutorialSteps.V3.CompletedTutorial));
    }

    protected override void OnOneSecondTick()
    {
        if (_questIdsToClaim.Exists(id => QuestsManager.GetQuestList(id)?.ExpirationDate is { } end && end - BkDateTime.Now < LastCall))
            ClaimAllPendingQuests(isLeaving: true);
    }

    private void OnQuestClaimed(Quest quest)
    {
        AddQuestToClaimList(quest);
        UpdateClaimAllButton();
        if (quest.Awards.Exists(award => award.BringsCards)) ClaimAllPendingQuests(isLeaving: true);
    }

    public void OnClaimAllClicked()
    {
        foreach (string id in ClaimableQuests) AddQuestToClaimList(QuestsManager.GetQuest(id)!);
        UpdateClaimAllButton();
        ClaimAllPendingQuests(isLeaving: false);
    }

    private void AddQuestToClaimList(Quest quest)
    {
        _questIdsToClaim.Add(quest.ID);
        QuestsManager.CreditAhead(quest);
        DooberManager.Instance.SpawnDoobers(quest, ClaimAllButton.Node.Position);
    }

    /// <param name="isLeaving">The page stays as it is afterwards.</param>
    private void ClaimAllPendingQuests(bool isLeaving)
    {
        if (_questIdsToClaim.Count == 0) return;
        int sent = _questIdsToClaim.Count;
        QuestsManager.ClaimRewards(_questIdsToClaim, paid =>
        {
            if (!IsAlive) return;
            if (!isLeaving || paid.Count < sent) SetDefaultButtonHighlights();
            UpdateClaimAllButton();
        }, () =>
        {
            if (IsAlive) UpdateClaimAllButton();
        });
        _questIdsToClaim.Clear();
    }

    private void UpdateClaimAllButton()
    {
        int remaining = ClaimableQuests.Count;
        ClaimAllButton.Usable = remaining > 0;
        ClaimText.Value = remaining > 0 ? BkLoc.T("lblClaimAllWithNumber", new BkLocHash("num", remaining.ToDigits())) : BkLoc.T("CLAIMALLBUTTON");
    }

    public void OnCloseButtonClicked() => ClosePopup();

    public void OnRewardsSummaryDone() => UIUtils.ReturnToMainMenu();
}
