using Klavern.Engine;

namespace Klavern;

/// <summary>The screen of a birth: it stages the scene, shows the foal's card, has the presenter judge its genes, and takes its name.</summary>
public sealed class FoalIsBornScreen : UIScreenBase
{
    private const int GradeToBeProudOf = 3000;
    private const string FoalKey = "foal", ParentKey = "horse_one", StudKey = "horse_two";
    private const double SecondsOfBirth = 4, WarningSeconds = 4;
    private const float ArrowWay = 15, PresenterHiddenY = -500, PresenterY = -82;

    /// <summary>The whole interface of the screen, without the scene behind it.</summary>
    public Node View = null!;
    public Node LeftArrow = null!;
    public Node RightArrow = null!;
    public Text HorseNameHeader = null!;
    public InputField HorseNameInput = null!;
    public Node HorseCardContainer = null!;
    public Template HorseCardTemplate = null!;
    public Node InputWarning = null!;
    public Node ContinueButton = null!;
    public Node SpeechBubble = null!;
    public Node CharacterContainer = null!;
    public AnimatedDialogue Dialoguer = null!;

    private FoalIsBornPresentation? _presentation;
    private string _suggestedName = "";
    private Routine? _warning;
    private bool _isChecking;

    private Horse Foal => GetScreenParam<Horse>(FoalKey)!;

    public static void Open(Horse foal, Horse parent, Horse stud) => UIManager.Instance.LoadScreenWithoutWayBack(Screens.Screen_FoalIsBorn,
        new ScreenParams { [FoalKey] = foal, [ParentKey] = parent, [StudKey] = stud, [ScreenParamHelper.HIDE_STATIC_BACKGROUND] = true });

    /// <summary>
    /// The text key of the presenter's remark. Unless the genes are the rarest, an A or an S is praised for itself: among the best horses little is left to
    /// gain on the parents.
    /// </summary>
    public static string Describe(Grade grade, float potential) => (grade.Letter, DescribeByPotential(potential)) switch
    {
        (Grade.A or Grade.S, not "perfectGenesBaby") => $"grade{grade.Letter}Baby",
        var (_, ofGenes) => ofGenes,
    };

    /// <summary>The text key of the presenter's remark about the foal's genes.</summary>
    public static string DescribeByPotential(float potential) => potential switch
    {
        <= 0.05f => "terribleGenesBaby",
        <= 0.1f => "badGenesBaby",
        <= 0.15f => "okayGenesBaby",
        <= 0.2f => "greatGenesBaby",
        _ => "perfectGenesBaby",
    };

    protected override void ScreenStart()
    {
        Barn3DHelper.SetActive(isBarnActive: true, useHeroShot: false);
        Barn3DHelper.Instance?.SetCameraActive(false);
        UIManager.Instance.SetHudVisibility(false);
        _presentation = FoalIsBornPresentation.Create();
        _presentation.AssignHorses(Foal, GetScreenParam<Horse>(ParentKey)!, GetScreenParam<Horse>(StudKey)!);

        OnInputValueChanged(_suggestedName = Foal.Name);
        var card = HorseCardTemplate.Instantiate<HorseCardFull>(HorseCardContainer);
        card.SetData(Foal);
        card.ShowFormRestWeight(false);
        card.ShowHorseSpecialties(false);
        card.ShowHorseAttributes(false);
        foreach (var later in (Node[])[CharacterContainer, SpeechBubble, ContinueButton, View]) later.SetActive(false);
        CallAfter(SecondsOfBirth, ShowView);
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        EndPresentation();
        if (UIManager.Exists) UIManager.Instance.SetHudVisibility(true);
    }

    public void OnInputValueChanged(string name)
    {
        if (!UIUtils.CleanTypedName(ref name)) ShowWarning();
        Foal.Name = HorseNameHeader.Value = HorseNameInput.Value = name;
    }

    public void OnContinuePressed()
    {
        if (HorseNameHeader.Value.Length == 0) PopupLoader.LoadGenericPop("INVALID", "INVALIDHORSENAME", new PopupButtonData("OKAY"));
        else if (!_isChecking)
        {
            _isChecking = true;
            BkProfanityFilter.ApiProfanityCheck(HorseNameHeader.Value, Leave, isUserName: false);
        }
    }

    private void ShowView()
    {
        BkUtils.SetLocalScale(View, 0);
        View.SetActive(true);
        View.ScaleTo(1, 0.1).OnEnd(ShowPresenter);
        Bob(LeftArrow, ArrowWay);
        Bob(RightArrow, -ArrowWay);

        static void Bob(Node arrow, float way) => arrow.MoveXTo(arrow.LocalPosition.X + way, 0.5).Ease(Ease.OutSine).Loop(kind: LoopKind.BackAndForth);
    }

    private void ShowPresenter()
    {
        AudioManager.Instance?.PlayPopUpOpen();
        BkUtils.SetLocalPosY(CharacterContainer, PresenterHiddenY);
        CharacterContainer.SetActive(true);
        CharacterContainer.MoveYTo(PresenterY, 0.3).OnEnd(() =>
        {
            SpeechBubble.SetActive(true);
            BkUtils.PunchScale(SpeechBubble);
            ContinueButton.SetActive(true);
            Dialoguer.ReadOneLine(BkLoc.T(Wordings.Fresh(Describe(Foal.LetterGrade, Foal.GetModule<RacingModule>().Potential))));
        });
    }

    private void ShowWarning()
    {
        InputWarning.SetActive(HorseNameInput.IsBad = true);
        _warning?.Stop();
        _warning = CallAfter(WarningSeconds, () => InputWarning.SetActive(HorseNameInput.IsBad = false));
    }

    private void Leave(string name)
    {
        if (!IsAlive) return;
        Foal.Name = name;
        if (Foal.LetterGrade.Value >= GradeToBeProudOf) AppRateHelper.MaybeQueueUpTheAppRatingPopup();
        if (name != _suggestedName) Game.SetTeamColors(Foal.ID, name, User.Game.Colors);
        User.Game.SelectedHorseID = Foal.ID; // whose page the home then shows
        EndPresentation();
        UIUtils.ReturnToMainMenu();
    }

    private void EndPresentation()
    {
        if (_presentation is { IsAlive: true }) _presentation.Cleanup();
    }
}
