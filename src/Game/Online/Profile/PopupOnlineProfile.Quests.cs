using Klavern.Engine;
using Klavern.Model;

namespace Klavern;

/// <summary>The season's quests, below the profile.</summary>
public sealed partial class PopupOnlineProfile
{
    public Node QuestArea = null!;
    public Node QuestRowParent = null!;
    public Template QuestRowTemplate = null!;

    private void StartSeasonQuests()
    {
        QuestRow.OnClaimed += HandleQuestClaimed;
        QuestsManager.WithTodaysQuests(() =>
        {
            if (IsAlive) UpdateSeasonQuests();
        });
    }

    private void UpdateSeasonQuests()
    {
        BkUtils.DeleteChildren(QuestRowParent);
        var quests = QuestsManager.GetSeasonQuestConfig().QuestLists.SelectMany(QuestsManager.GetQuestsOfList);
        foreach (var quest in quests.Where(quest => User.Game.ActiveQuests.ContainsKey(quest.ID)))
            QuestRowTemplate.Instantiate<QuestRow>(QuestRowParent).SetData(quest);
        QuestArea.SetActive(QuestRowParent.Children.Count > 0);
    }

    private void HandleQuestClaimed(Quest quest) => QuestsManager.ClaimRewards([quest.ID], paid =>
    {
        if (paid.Count > 0) DooberManager.Instance.SpawnDoobers(quest, UIManager.Instance.GetTapCursorPosition());
        if (IsAlive) UpdateSeasonQuests();
    }, () =>
    {
        if (IsAlive) UpdateSeasonQuests();
    });
}
