using Klavern.Engine;
using Klavern.Inventory;

namespace Klavern;

/// <summary>The generic popup with a picture, and for a breeding right the stud's card.</summary>
public sealed class PopupWithImage : PopupGeneric
{
    public Image PopupImage = null!;

    /// <summary>The room that the picture takes; without a picture there is none.</summary>
    public Node PictureRoom = null!;

    public Node BreedingRightContainer = null!;
    public BreedingRightSelector BreedingRightDisplay = null!;

    protected override void PopupStart()
    {
        base.PopupStart();
        SetSprite(GetScreenParam<Sprite>("sprite"));
        BreedingRightContainer.SetActive(false);
        if (GetScreenParam<object>("breeding_contract") is (string horseId, int count)) ShowBreedingRight(new BreedingContract(horseId), count);
    }

    public void SetSprite(Sprite? sprite)
    {
        PopupImage.Sprite = sprite;
        PopupImage.KeepAspect = true;
        PictureRoom.SetActive(sprite != null);
    }

    protected override void OnPopupDestroyed() => TutorialStepReporter.ReportTutorialStepCompleted(TutorialVersion.V2, "HorseResultsScreen");

    private void ShowBreedingRight(BreedingContract contract, int count)
    {
        if (contract.Horse is not { } stud) return;
        BreedingRightContainer.SetActive(true);
        BreedingRightDisplay.SetData(contract, count);
        BreedingRightDisplay.ForceHorseRender(stud);
    }
}
