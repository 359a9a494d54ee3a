using Klavern.Engine;

namespace Klavern;

/// <summary>A popup with one line of the presenter about breeding, and one button.</summary>
public sealed class PopupBreedingInfo : UIPopupBase
{
    private const string DialogueKey = "dialogue_key", ButtonTextKey = "button_text_key", CallbackKey = "button_callback";
    private const float HiddenX = -1000, ShownX = -160;

    public AnimatedDialogue Dialoguer = null!;
    public Node BackingImage = null!;
    public Node TutorialLady = null!;
    public Text ButtonLabel = null!;

    public static void Open(LocalizationKey dialogue, LocalizationKey buttonText, Action? onPressed) => PopupLoader.LoadPopup(Popups.PopupBreedingInfo,
        new ScreenParams { [DialogueKey] = dialogue, [ButtonTextKey] = buttonText, [CallbackKey] = onPressed });

    protected override void PopupStart()
    {
        if (GetScreenParam<object>(ButtonTextKey) is LocalizationKey label) ButtonLabel.Value = BkLoc.T(label);
        if (GetScreenParam<object>(DialogueKey) is LocalizationKey line) CallAfter(0.25, () => Speak(line));
        Dialoguer.Node.SetActive(false);
        BkUtils.SetLocalPosX(TutorialLady, HiddenX);
        BackingImage.ScaleTo(1.2f, 8).Ease(Ease.Linear).Loop(kind: LoopKind.BackAndForth);
        TutorialLady.MoveXTo(ShownX, 0.4).After(0.1);
    }

    public void OnContinueButtonPressed()
    {
        (GetScreenParam<object>(CallbackKey) as Action)?.Invoke();
        ClosePopup();
    }

    private void Speak(LocalizationKey line)
    {
        Dialoguer.Node.SetActive(true);
        Dialoguer.ReadOneLine(BkLoc.T(line));
    }
}

public static partial class PopupLoader
{
    public static void ShowBreedingInfoPopup(LocalizationKey dialogue, LocalizationKey buttonText, Action? onPressed) =>
        PopupBreedingInfo.Open(dialogue, buttonText, onPressed);
}
