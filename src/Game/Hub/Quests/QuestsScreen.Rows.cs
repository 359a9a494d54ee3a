using Klavern.Engine;
using Klavern.Model;

namespace Klavern;

/// <summary>The page: each running list under its header, what can be claimed above them all, what is claimed below.</summary>
public sealed partial class QuestsScreen
{
    public Template QuestRowTemplate = null!;
    public Template QuestHeaderTemplate = null!;
    public Node QuestRowContainer = null!;
    public ScrollView Scroller = null!;

    private (QuestCategory Category, string SubCategory) _page;

    /// <param name="subCategory">Empty for all.</param>
    private void PopulateRows(QuestCategory category, string subCategory)
    {
        _page = (category, subCategory);
        BkUtils.DeleteChildren(QuestRowContainer);
        Scroller.ScrollToTop();
        var categories = QuestsManager.GetQuestDictionary();
        foreach (var list in PageOf(category).SelectMany(shown => categories[shown].QuestLists).Where(QuestsManager.CheckIfQuestListIsActive))
        {
            var quests = QuestsManager.GetQuestsOfList(list).FindAll(quest => subCategory.Length == 0 || quest.Type == subCategory);
            if (quests.Count > 0) AddList(list, quests);
        }
    }

    /// <summary>Adds a quest list with its header. An event's list shows its rows when its icon has been downloaded.</summary>
    private void AddList(QuestList list, List<Quest> quests)
    {
        var header = QuestHeaderTemplate.Instantiate<QuestHeaderRow>(QuestRowContainer);
        header.SetData(list);
        if (list.LinkedInterstitialOfferId is { } id && OfferManager.GetInterstitialOffer(id)?.IconImageUrlPath is { Length: > 0 } address)
            TextureDownloader.Instance.QueueDownload(address, icon => FillAllRows(header, quests, icon), () => header.Node.Destroy());
        else FillAllRows(header, quests, null);
    }

    private void FillAllRows(QuestHeaderRow header, List<Quest> quests, Texture? picture)
    {
        // The player has turned to another page meanwhile.
        if (!header.IsAlive) return;
        int place = header.Node.SiblingIndex;
        var rows = quests.FindAll(IsShown).ConvertAll(quest =>
        {
            var row = QuestRowTemplate.Instantiate<QuestRow>(QuestRowContainer);
            row.SetData(quest, _questIdsToClaim.Contains(quest.ID), picture);
            row.Node.SiblingIndex = ++place; // whichever icon came first
            return row;
        });
        foreach (var row in rows)
        {
            if (row.ClaimButton.Active) row.Node.SetAsFirstSibling();
            else if (row.AlreadyClaimedButton.Active) row.Node.SetAsLastSibling();
        }
        foreach (var (index, child) in QuestRowContainer.Children.Where(child => child.IsAlive).Index())
            child.Punch(new(0.01f), 0.3).After(0.03 * (index + 1)).OnStart(() => child.GetComponent<QuestRow>()?.QuestStatusBar?.Show());
    }

    /// <summary>Whether a quest has a row. Of a group only one open quest shows, the nearest to its end, and none while another waits to be claimed.</summary>
    private static bool IsShown(Quest quest)
    {
        if (QuestsManager.GetUserQuestProgress(quest) is not { } progress) return false;
        if (progress.Status != QuestStatus.InProgress || string.IsNullOrEmpty(quest.GroupId)) return true;
        return (Leader(QuestStatus.Complete) ?? Leader(QuestStatus.InProgress) ?? quest).ID == quest.ID;

        Quest? Leader(QuestStatus status) => QuestsManager.QuestInGroupOfStatus(quest.ID, quest.GroupId, User.Game.ActiveQuests, status);
    }
}
