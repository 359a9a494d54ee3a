using Klavern.Engine;
using Klavern.Model;

namespace Klavern;

/// <summary>The button to the quests, with the number that wait to be claimed and a tag for lists that the player has not seen.</summary>
public sealed class QuestButton : Component
{
    private const int HighestCount = 99;

    /// <summary>More quests can be claimed than the badge last showed.</summary>
    public static BkEvent OnNewQuestsCompleted = new();

    /// <summary>Tells all quest buttons that the player has seen the lists.</summary>
    private static BkEvent _onSeen = new();

    public NewTag? NewQuestsTag;
    public Node NotifObj = null!;
    public Text NotifText = null!;

    private int _oldQuestCounter;

    private static IEnumerable<QuestList> UnseenLists =>
        QuestsManager.AllLists.Where(list => QuestsManager.CheckIfQuestListIsActive(list) && !Preferences.Has(SeenKey(list)));

    protected override void OnFirstFrame()
    {
        Refresh(User.Game.ActiveQuests);
        ServerCache.OnGameStateUpdate += OnGameStateUpdate;
        _onSeen += HideNewTag;
    }

    private void OnGameStateUpdate(GameState? state)
    {
        if (state?.ActiveQuests != null) Refresh(state.ActiveQuests);
    }

    public void Refresh(IReadOnlyDictionary<string, QuestProgress> progress)
    {
        NewQuestsTag?.SetVisible(UnseenLists.Any());
        int count = QuestsManager.AllLists.SelectMany(list => list.QuestIds).Count(id => progress.GetValueOrDefault(id)?.Status == QuestStatus.Complete);
        NotifObj.SetActive(count > 0);
        if (count == 0) return;
        NotifText.Value = Math.Min(count, HighestCount).ToDigits();
        BkUtils.PunchScale(NotifObj);
        if (count > _oldQuestCounter) OnNewQuestsCompleted.Raise();
        _oldQuestCounter = count;
    }

    /// <summary>The quests are open, by whatever way: no running list is new any more.</summary>
    public static void MarkQuestListsSeen()
    {
        foreach (var list in UnseenLists) Preferences.SetInt(SeenKey(list), 1);
        _onSeen.Raise();
    }

    private void HideNewTag() => NewQuestsTag?.SetVisible(false);

    public void OnQuestButtonPressed()
    {
        PopupLoader.CloseAllPopups();
        QuestsScreen.Open(isAboutEvent: false, TutorialManager.IsComplete(TutorialVersion.V2, TutorialSteps.V2.DerbyComing)
            ? null : static () => PopupLoader.ShowTutorialPopup("tut_last_word"));
        if (TutorialManager.Version != TutorialVersion.V2) return;
        TutorialManager.Complete(TutorialSteps.V2.DerbyComing, reportToServerImmediately: true);
        TutorialStepReporter.ReportTutorialStepCompleted(TutorialVersion.V2, "ViewQuests");
    }

    private static string SeenKey(QuestList list) => "ql_seen_" + list.ID;
}
