using Klavern.Engine;
using Attributes = System.Collections.Generic.IReadOnlyDictionary<Klavern.HorseAttributes, Klavern.ClampedAttribute>;

namespace Klavern;

/// <summary>A screen that shows a horse with its attributes and, a moment later, how they have changed.</summary>
public sealed class ScreenHorseAttribUpdate : UIScreenBase
{
    private const string HorseKey = "horse", BeforeKey = "original_attr", AfterKey = "updated_attr", ExitKey = "exit_action";
    private const double SecondsToChange = 1;

    public RawImage HorseImage = null!;
    public GradeIcon GradeIcon = null!;
    public Text NameLabel = null!;
    public Text AgeLabel = null!;
    public Node ContinueButton = null!;
    public AttributeDisplay AttribDisplay = null!;

    public static void Open(Horse horse, Attributes before, Attributes after, BkAction? exitAction = null) => UIManager.Instance.LoadScreen(
        Screens.Screen_HorseAttribUpdate, new ScreenParams { [HorseKey] = horse, [BeforeKey] = before, [AfterKey] = after, [ExitKey] = exitAction });

    protected override void ScreenStart()
    {
        ContinueButton.SetActive(false);
        if (GetScreenParam<Horse>(HorseKey) is not { } horse
            || GetScreenParam<Attributes>(BeforeKey) is not { } before || GetScreenParam<Attributes>(AfterKey) is not { } after)
        {
            Logger.Error("Incorrect screen params passed to PopupHorseAttributeUpdate");
            return;
        }
        RefreshScreen(horse);
        AttribDisplay.InitializeSingleBar(horse.GetModule<RacingModule>(), horse.GetModule<AgingModule>(), animate: false);
        CallAfter(SecondsToChange, () => UpdateAttributes(before, after));
        PreviewManager.Instance.RenderHorseToImage(horse, HorseImage, HorsePreviewParams.AngledWithJockeyFacingRight);
    }

    protected override void OnDestroyed() => PreviewManager.EndPreviewIn(HorseImage);

    public void RefreshScreen(Horse horse)
    {
        NameLabel.Value = horse.Name;
        AgeLabel.Value = UIUtils.AgeToShortDate(horse.GetModule<AgingModule>().CurrentAge);
        GradeIcon.SetGrade(horse.LetterGrade);
        BkUtils.PunchScale(GradeIcon.Node);
    }

    public void UpdateAttributes(Attributes before, Attributes after)
    {
        ContinueButton.SetActive(true);
        BkUtils.PunchScale(ContinueButton);
        AttribDisplay.InitializeBeforeAfter(before, after);
        AudioManager.Instance?.PlayCameraFlash();
    }

    public void OnContinueButtonClicked() => GetScreenParam<BkAction>(ExitKey)?.Execute();
}
