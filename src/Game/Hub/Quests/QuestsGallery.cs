using Klavern.Engine;

namespace Klavern;

/// <summary>Quests and gifts. The prepared player "returning" has something to claim in each.</summary>
internal sealed class QuestsGallery : GalleryPage
{
    public override string Title => "Quests and gifts";

    public override Dictionary<string, Action> Views => new()
    {
        ["quests"] = QuestsScreen.Open,
        ["quest-rewards"] = ShowRewards,
        ["daily-bonus"] = DailyBonusPopup.Open,
        ["inbox"] = () => PopupInbox.Open(),
        ["gift"] = () => Show<GiftDisplay>("Gifts/GiftDisplay").SetData(new Gift { Title = BkLoc.T("food_oats").Text, SpritePath = "food_oats" }),
    };

    private static void ShowRewards()
    {
        var summary = Show<QuestRewardsSummary>("Quests/QuestRewardsSummary");
        summary.SetData(QuestsManager.GetAchievementsConfig().QuestLists[^1].QuestIds);
        summary.Show();
    }

    private static T Show<T>(string layout) where T : Component =>
        Gallery.Replace(Layouts.Instantiate("Prefabs/Components/" + layout, Manager.LayerOverlay))!.GetComponent<T>()!;
}
