using Klavern.Engine;

namespace Klavern;

/// <summary>The age gate: a screen that asks a new player for his age before the game begins.</summary>
public sealed class AgeSelectScreen : UIScreenBase
{
    private const int ageStart = 13, ageEnd = 99, ageOffset = 2;
    private const int YoungestShown = 13, FirstSuggestion = 21;

    public Template AgeCell = null!;
    public Node CellMount = null!;
    public Carousel AgeCarousel = null!;

    /// <summary>The carousel's last page. It shows the last three ages at once, since no page follows that could.</summary>
    public Node LastAges = null!;
    public Text ThirdLastAge = null!, SecondLastAge = null!, LastAge = null!;

    private int _selectedAge = ageStart;

    public static int GetIndexFromAge(int age) => Math.Clamp(age, ageStart, ageEnd) - ageStart;
    public static int GetAgeFromIndex(int page) => Math.Clamp(ageStart + page, ageStart, ageEnd);

    protected override void OnCreate()
    {
        for (int age = ageStart - ageOffset; age < ageEnd - ageOffset; age++)
            AgeCell.Instantiate<Text>(CellMount).Value = age < YoungestShown ? "" : age.ToDigits();
        LastAges.SetAsLastSibling();
        ThirdLastAge.Value = (ageEnd - 2).ToDigits();
        SecondLastAge.Value = (ageEnd - 1).ToDigits();
        LastAge.Value = ageEnd.ToDigits();
        AgeCarousel.LayOutAgain();
    }

    public static void Open() =>
        UIManager.Instance.LoadScreen(Screens.Screen_AgeSelect, new ScreenParams { [ScreenParamHelper.SCREEN_TRANSITION] = TransitionTypes.APPEAR });

    protected override void ScreenStart() => CallAfter(0.1, () => SetAge(FirstSuggestion));

    public void SetAge(int age) => AgeCarousel.GoToPage(GetIndexFromAge(age));

    public void OnPageChanged() => _selectedAge = GetAgeFromIndex(AgeCarousel.CurrentPage);

    /// <summary>Sends the age. The game goes on when the server has answered; the splash screen stands in until then.</summary>
    public void OnContinuePressed()
    {
        OnPageChanged(); // the carousel may still be on its way to the age that was chosen
        Game.SetDemographics(new() { [Model.DemographicKeys.MinimumAge] = _selectedAge.ToDigits() }, SceneLoader.Instance.LoadFrontEndScene);
        SplashScreen.Open(hidesStatus: true);
        AnalyticsReporter.TrackFirstInteraction();
    }

    public void OnPrivacyPolicySelected() => AskToLeave("popupExitToPrivacy", BuildSettings.Current.PrivacyPolicyLink);
    public void OnTOSSelected() => AskToLeave("popupExitToTos", BuildSettings.Current.TermsOfServiceLink);

    private static void AskToLeave(LocalizationKey question, string link) =>
        PopupLoader.LoadGenericPop("CONFIRMATION", question, new PopupButtonData("YES", () => BkUtils.OpenUrl(link)));
}
