using Klavern.Engine;

namespace Klavern;

/// <summary>A horse's card, made to be photographed. <see cref="UIManager.TakeScreenshot"/> opens it.</summary>
public sealed class PopupShare : UIPopupBase
{
    private const string HorseKey = "horse";
    private const double SecondsWithoutCloseButton = 2;
    private const int RacesOfForm = 6;
    /// <summary>The lens of the portrait: wide enough for nose, tail and cap in a picture that is nearly square.</summary>
    private const float PortraitFieldOfView = 33;

    public RawImage HorseRawImage = null!;
    /// <summary>The card with the horse's name and grade.</summary>
    public HorseCardFull HorseCard = null!;
    public CareerFigures Career = null!;
    public Text LastFive = null!;
    public Text ParentsText = null!;

    /// <summary>Opens the popup without a transition, since it is photographed.</summary>
    public static void Open(Horse horse) => PopupLoader.LoadPopup(Popups.Popup_Share, new ScreenParams
    {
        [HorseKey] = horse,
        [ScreenParamHelper.POPUP_TRANSITION_OPEN] = PopupTransitionTypes.APPEAR,
        [ScreenParamHelper.USE_SCRIM] = false,
    });

    protected override void OnCreate()
    {
        CloseButton!.SetActive(false);
        CallAfterUnscaled(SecondsWithoutCloseButton, () => CloseButton.SetActive(true));
    }

    /// <summary>Shows the close button: its time may run out while another popup covers this one.</summary>
    protected override void OnDisabled() => CloseButton!.SetActive(true);

    protected override void PopupStart()
    {
        if (GetScreenParam<Horse>(HorseKey) is not { } horse) return;
        var framing = HorsePreviewParams.SidewaysWithJockeyRunning;
        framing.CameraFov = PortraitFieldOfView;
        framing.IsJockeyShown = !horse.GetModule<AgingModule>().IsFoal;
        PreviewManager.Instance.RenderHorseToImage(horse, HorseRawImage, framing);
        HorseCard.SetData(horse);
        var history = horse.GetModule<HistoryModule>();
        Career.Show(history);
        LastFive.Value = DescribeForm(history);
        var bloodline = horse.GetModule<BloodlineModule>();
        ParentsText.Value = HorseFinder.FindHorse(bloodline.Parent2) is { } stud && HorseFinder.FindHorse(bloodline.Parent1) is { } parent
            ? BkLoc.T("parent_text", new BkLocHash("parent_one", stud.Name, "parent_two", parent.Name)) : "";
    }

    protected override void OnPopupDestroyed() => PreviewManager.EndPreviewIn(HorseRawImage);

    /// <summary>The places in the latest races, newest first.</summary>
    internal static string DescribeForm(HistoryModule history)
    {
        var places = history.RaceHistory.TakeLast(RacesOfForm).Reverse().Select(race => RaceTexts.Place(race.FinishPosition));
        return BkLoc.T("RACING FORM", new BkLocHash("places", history.Starts == 0 ? BkLoc.T("noRacingForm") : string.Join(" | ", places)));
    }
}
