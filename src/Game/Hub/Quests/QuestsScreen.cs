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

    private const string EventKey = "is_about_event", QuestKey = "quest";

    public Button ClaimAllButton = null!;
    public Text ClaimText = null!;

    private readonly List<string> _questIdsToClaim = [];

    /// <summary>The quests that are complete, of a running list, and not yet claimed on this screen.</summary>
    private List<Quest> ClaimableQuests => [.. QuestsManager.ClaimableQuests.Where(quest => !_questIdsToClaim.Contains(quest.ID))];

    public static void Open() => Open(isAboutEvent: false);

    /// <param name="isAboutEvent">Begins with the event's quests, if one is running.</param>
    public static void Open(bool isAboutEvent, Action? onClose = null) => Open(new ScreenParams { [EventKey] = isAboutEvent }, onClose);

    /// <summary>Begins with the page on which the quest stands.</summary>
    public static void Open(Quest quest, Action? onClose = null) => Open(new ScreenParams { [QuestKey] = quest }, onClose);

    private static void Open(ScreenParams parameters, Action? onClose)
    {
        if (onClose != null) parameters[ScreenParamHelper.CLOSE_CALLBACK] = new BkAction(onClose);
        QuestsManager.WithTodaysQuests(() => PopupLoader.LoadPopup(Popups.Screen_Quests, parameters));
    }

    protected override void PopupStart()
    {
        EndTutorial();
        QuestButton.MarkQuestListsSeen();
        HasOneSecondTickTimer = true;
        QuestRow.OnClaimed += OnQuestClaimed;
        foreach (var quest in ClaimableQuests) Logger.Debug("Claimable quest: " + quest.ID);
        InitializeButtons();
        UpdateClaimAllButton();
        if (GetScreenParam<Quest>(QuestKey) is { } wanted) ShowPageOf(wanted);
        else SetDefaultButtonHighlights();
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
        foreach (var quest in ClaimableQuests) AddQuestToClaimList(quest);
        UpdateClaimAllButton();
        ClaimAllPendingQuests(isLeaving: false);
    }

    private void AddQuestToClaimList(Quest quest)
    {
        _questIdsToClaim.Add(quest.ID);
        User.Wallet.CreditAhead(quest.ID, quest.Awards.Select(envelope => envelope.Award).OfType<VirtualCurrencyBundleAward>()
            .Aggregate(new VirtualCurrencyBundle(), static (sum, money) => sum + money));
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
            if (!isLeaving || paid.Count < sent) PopulateRows(_page.Category, _page.SubCategory);
            UpdateClaimAllButton();
        }, () =>
        {
            if (IsAlive) UpdateClaimAllButton();
        });
        _questIdsToClaim.Clear();
    }

    private void UpdateClaimAllButton()
    {
        var claimable = ClaimableQuests;
        foreach (var tab in _activeButtons) tab.ShowWaiting(claimable.Count(quest => TabOf(quest) == tab));
        int remaining = claimable.Count;
        ClaimAllButton.Usable = remaining > 0;
        ClaimText.Value = remaining > 0 ? BkLoc.T("lblClaimAllWithNumber", new BkLocHash("num", remaining.ToDigits())) : BkLoc.T("CLAIMALLBUTTON");
    }

    public void OnCloseButtonClicked() => ClosePopup();

    public void OnRewardsSummaryDone() => UIUtils.ReturnToMainMenu();
}
