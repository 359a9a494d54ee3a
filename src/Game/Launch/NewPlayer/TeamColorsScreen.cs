using Klavern.Engine;

namespace Klavern;

/// <summary>
/// The screen where the player chooses his silks and sees them at once on a rider in the barn. A new player also names his first
/// horse here. The choice lives in the player's own colours and horse; the server's answer replaces both, and who leaves
/// without it gets the old ones back.
/// </summary>
public sealed partial class TeamColorsScreen : UIScreenBase
{
    private const string NewUserKey = "new_user";
    private const double ArrowSeconds = 0.5;
    private const float ArrowWay = 15;

    public BkUserCameraControl CameraControl = null!;
    public Node LeftArrow = null!;
    public Node RightArrow = null!;
    public Text HorseNameHeader = null!;
    public InputField HorseNameInput = null!;
    public Node HorseNameInputHolder = null!;
    public Node InputWarning = null!;
    public Node TutorialPane = null!;
    public AnimatedDialogue TutorialDialogue = null!;
    public Node ChatBubble = null!;

    private Horse _horse = null!;
    private string _savedName = "";
    private Model.TeamColors _savedColors = null!;
    private int _tutorialDialogueIndex;
    private bool _isNewUser, _hasChanged, _isChecking, _isExiting;
    private DelayedCall? _warningEnd;

    public static void Open() =>
        UIManager.Instance.LoadScreen(Screens.Screen_TeamColors, new ScreenParams { [ScreenParamHelper.HIDE_STATIC_BACKGROUND] = true });

    /// <summary>Opens the screen for a new player: with the presenter and the naming of the first horse, and without a way back.</summary>
    public static void OpenForNewUser() => UIManager.Instance.LoadScreenWithoutWayBack(Screens.Screen_TeamColors,
        new ScreenParams { [NewUserKey] = true, [ScreenParamHelper.HIDE_STATIC_BACKGROUND] = true });

    protected override void ScreenStart()
    {
        TutorialPane.SetActive(false);
        _paneStartY = ColorSelectionPane.AnchoredPosition.Y;
        Logger.Debug($"{_paneStartY} is orig Y");
        Sway(LeftArrow, ArrowWay);
        Sway(RightArrow, -ArrowWay);
        _isNewUser |= HasScreenParam(NewUserKey);
        HorseNameInputHolder.SetActive(_isNewUser);
        UIManager.Instance.SetHudVisibility(false);
        GetCurrentHorse();
        RegisterListeners();
        DoTutorialStep();
        RefreshBaseSelectors();
        if (Barn3DHelper.Instance is { } barn)
            CameraControl.Initialize(barn.BarnCamera.ParentContainer, barn.BarnCamera.MyCamera, shouldClamp: false, 0, 360, shouldActivate: true);
        _hasChanged = false;
        CallAfter(0.01, RefreshHorse);
    }

    protected override void OnDestroyed()
    {
        UnregisterListeners();
        if (_isExiting || _horse == null) return;
        _horse.Name = _savedName;
        User.Game.Colors = new TeamColors(_savedColors);
    }

    private void GetCurrentHorse()
    {
        _horse = User.CurrentHorse!;
        (_savedName, _savedColors) = (_horse.Name, User.Game.Colors.ToTeamColorsData());
        HorseNameInput.Value = HorseNameHeader.Value = _horse.Name;
    }

    private void RegisterListeners()
    {
        SilkSelectorComponent.OnClicked += OnSilkClicked;
        ColorSelectorComponent.OnClicked += OnColorComponentClicked;
    }

    private void UnregisterListeners()
    {
        SilkSelectorComponent.OnClicked -= OnSilkClicked;
        ColorSelectorComponent.OnClicked -= OnColorComponentClicked;
    }

    private void RefreshHorse()
    {
        if (User.CurrentHorse is { } horse) Barn3DHelper.Instance?.MoveToHero(horse, showJockey: true);
    }

    private static void Sway(Node arrow, float way) =>
        arrow.MoveXTo(arrow.LocalPosition.X + way, ArrowSeconds).Ease(Ease.OutSine).Loop(kind: LoopKind.BackAndForth);

    /// <summary>Called by the layout. What a name may not contain disappears as it is typed, and a warning shows.</summary>
    public void OnInputValueChanged(string text)
    {
        if (!UIUtils.CleanTypedName(ref text)) ShowInputWarning();
        TakeName(text);
    }

    private void ShowInputWarning()
    {
        InputWarning.SetActive(true);
        _warningEnd?.Cancel();
        _warningEnd = CallAfterUnscaled(4, () => InputWarning.SetActive(false));
    }

    private void TakeName(string name)
    {
        HorseNameHeader.Value = HorseNameInput.Value = _horse.Name = name;
        _hasChanged = true;
    }

    /// <summary>Called by the layout.</summary>
    public void OnContinuePressed()
    {
        if (HorseNameHeader.Value.Length == 0)
        {
            PopupLoader.LoadGenericPop("INVALID", "INVALIDHORSENAME", new PopupButtonData("OKAY"));
            return;
        }
        if (_isChecking) return;
        _isChecking = true;
        BkProfanityFilter.ApiProfanityCheck(HorseNameHeader.Value, name =>
        {
            if (!IsAlive) return;
            _isChecking = false;
            TakeName(name);
            ExitToHome();
        }, isUserName: false);
    }

    private void ExitToHome()
    {
        if (_hasChanged) Game.SetTeamColors(_horse.ID, _horse.Name, User.Game.Colors, OnExitToHome);
        else OnExitToHome();
    }

    private void OnExitToHome()
    {
        if (_isExiting) return;
        _isExiting = true;
        CompleteTutorialStep();
        UIUtils.ReturnToMainMenu();
        if (User.CurrentHorse is { } horse) Barn3DHelper.Instance?.LookAtHorse(horse);
    }
}
