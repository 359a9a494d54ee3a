using Klavern.Engine;

namespace Klavern;

/// <summary>The running event, and the part of it that no screen shows.</summary>
internal sealed class LiveEventsGallery : GalleryPage
{
    public override string Title => "Live events";

    public override Dictionary<string, Action> Views => new()
    {
        ["live-event"] = UIUtils.ReturnToLiveEventScreen,
        ["event-node"] = ShowNode,
    };

    private static void ShowNode() => Gallery.Replace(Layouts.Instantiate("Prefabs/Components/LiveEvents/Node", Manager.LayerPopup))!
        .GetComponent<LiveEventNode>()!.SetData(QuestsManager.GetSeriesQuestConfig().Quests.First(), NodeStatus.InProgress, onTapped: null);
}
