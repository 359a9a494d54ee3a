using Klavern.Engine;

namespace Klavern;

/// <summary>The generic popup with a picture.</summary>
public sealed partial class PopupWithImage : PopupGeneric
{
    private const string SpriteKey = "sprite", HorseKey = "horse";

    public Image PopupImage = null!;

    /// <summary>The room that the picture takes; without a picture there is none.</summary>
    public Node PictureRoom = null!;

    /// <param name="breedingContract">A stud's id and a number of rights, shown as a card.</param>
    /// <param name="horse">The player's horse that it speaks of: it stands beside the panel of a wide window.</param>
    public static void Open(LocalizationKey title, LocalizationKey body, Sprite? sprite, List<PopupButtonData> buttons,
        bool hideCloseButton = false, (string HorseId, int Count)? breedingContract = null, Horse? horse = null)
    {
        var parameters = Message(title, body, buttons, hideCloseButton);
        parameters[SpriteKey] = sprite;
        parameters[HorseKey] = horse;
        if (breedingContract != null) parameters[BreedingRightKey] = breedingContract;
        PopupLoader.LoadPopup(Popups.PopupWithImage, parameters);
    }

    protected override void PopupStart()
    {
        base.PopupStart();
        SetSprite(GetScreenParam<Sprite>(SpriteKey));
        ShowBreedingRight();
        if (GetScreenParam<Horse>(HorseKey) is { } horse) Barn3DHelper.ShowBehind(this, horse);
    }

    public void SetSprite(Sprite? sprite)
    {
        PopupImage.Sprite = sprite;
        PopupImage.KeepAspect = true;
        PictureRoom.SetActive(sprite != null);
    }

    protected override void OnPopupDestroyed()
    {
        Barn3DHelper.ShowBehind(this, null);
        TutorialStepReporter.ReportTutorialStepCompleted(TutorialVersion.V2, "HorseResultsScreen");
    }
}
