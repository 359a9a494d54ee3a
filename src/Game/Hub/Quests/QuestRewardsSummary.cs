using Klavern.Engine;

namespace Klavern;

/// <summary>What some quests have paid, one icon each.</summary>
public sealed class QuestRewardsSummary : UIComponentBase
{
    public Template AwardDisplayTemplate = null!;
    public Node Scrim = null!;
    public Node FrameContainer = null!;
    public Node ScrollViewParentContainer = null!;

    protected override void OnCreate() => SetShown(false);

    public void SetData(IEnumerable<string> questIds)
    {
        foreach (string id in questIds)
            if (QuestsManager.GetQuest(id)?.Awards is [var first, ..])
                AwardDisplayTemplate.Instantiate<ItemIconDisplay>(ScrollViewParentContainer).SetIcon(ItemDisplayWrapper.Of(first).ImagePath);
    }

    public void Show()
    {
        CameraFlash.PlayFlash();
        AudioManager.Instance?.PlayCameraFlash();
        SetShown(true);
        BkUtils.SetLocalScale(FrameContainer, 0.9f);
        FrameContainer.ScaleTo(1, 0.35).Ease(Ease.OutQuint).After(0.3);
    }

    public void Hide() => SetShown(false);

    private void SetShown(bool isShown)
    {
        Scrim.SetActive(isShown);
        FrameContainer.SetActive(isShown);
    }
}
