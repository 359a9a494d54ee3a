using Klavern.Engine;
using Klavern.Model;

namespace Klavern;

/// <summary>A task as one link of a chain; the link that was tapped last has a spinning cursor. Only the gallery shows it.</summary>
public sealed class LiveEventNode : UIComponentBase
{
    public static BkEvent<LiveEventNode> OnNodeSelected = new();

    public Text NodeTitle = null!;
    public RotateAround RotatingCursor = null!;
    public QuestRow QuestDetails = null!;
    public Node CompletedIcon = null!, InProgressIcon = null!, LockedIcon = null!;

    private Action? _onTappedAction;

    public Quest? MyQuest { get; private set; }
    public NodeStatus MyStatus { get; private set; }

    protected override void OnCreate() => OnNodeSelected += ShowCursor;

    public void SetData(Quest quest, NodeStatus status, Action? onTapped)
    {
        (MyQuest, MyStatus, _onTappedAction) = (quest, status, onTapped);
        CompletedIcon.SetActive(status == NodeStatus.Complete);
        InProgressIcon.SetActive(status == NodeStatus.InProgress);
        LockedIcon.SetActive(status == NodeStatus.Locked);
        NodeTitle.Value = BkLoc.T(quest.InfoShort);
        QuestDetails.SetData(quest);
    }

    public void OnTapped()
    {
        _onTappedAction?.Invoke();
        OnNodeSelected.Raise(this);
    }

    private void ShowCursor(LiveEventNode selected)
    {
        RotatingCursor.StopRotation();
        RotatingCursor.Node.SetActive(selected == this);
        if (selected == this) RotatingCursor.StartRotation();
    }
}
