using Klavern.Engine;

namespace Klavern;

/// <summary>The generic popup with a picture.</summary>
public sealed partial class PopupWithImage : PopupGeneric
{
    public Image PopupImage = null!;

    /// <summary>The room that the picture takes; without a picture there is none.</summary>
    public Node PictureRoom = null!;

    protected override void PopupStart()
    {
        base.PopupStart();
        SetSprite(GetScreenParam<Sprite>("sprite"));
        ShowBreedingRight();
    }

    public void SetSprite(Sprite? sprite)
    {
        PopupImage.Sprite = sprite;
        PopupImage.KeepAspect = true;
        PictureRoom.SetActive(sprite != null);
    }

    protected override void OnPopupDestroyed() => TutorialStepReporter.ReportTutorialStepCompleted(TutorialVersion.V2, "HorseResultsScreen");
}
