using Klavern.Engine;

namespace Klavern;

/// <summary>The row of one entrant of an online race, or the place that waits for one.</summary>
public sealed class OnlineHorseRow : UIComponentBase
{
    private const double DotSeconds = 0.75;
    private const int MostDots = 5;

    public static BkEvent<OnlineHorseRow> OnHorseRowSelected = new();

    public Text HorseName = null!, StableName = null!;
    public GradeIcon HorseGrade = null!;
    public JockeySilkColorComponent JockeySilk = null!;
    public ProfilePicComponent ProfilePic = null!;
    public OwnerLevelComponent OwnerLevel = null!;
    public Image FlagIcon = null!;

    /// <summary>The horse's portrait, which only the winner's card has.</summary>
    public HorseBust? Bust;

    /// <summary>The parts that only a row in a list has; the winner's card goes without them.</summary>
    public Button? MyButton;
    public Panel? FoundPlayerHolder;
    public Node? SearchingForPlayerHolder, YouStripes;
    public Text? AwaitingPlayers;

    private DelayedCall? _dotTweener;
    private int _numDots;

    /// <summary>The entrant's signature; empty while the row waits for one.</summary>
    public string Signature { get; private set; } = "";
    public Horse? MyHorse { get; private set; }

    public void SetData(RegistrationData? entrant)
    {
        _dotTweener?.Cancel();
        FoundPlayerHolder?.Node.SetActive(entrant != null);
        SearchingForPlayerHolder?.SetActive(entrant == null);
        MyButton?.Usable = entrant != null;
        if (entrant == null) DotText();
        else Show(entrant);
    }

    public void OnTapped()
    {
        Logger.Info("Tapped on " + MyHorse!.Name);
        OnHorseRowSelected.Raise(this);
    }

    private void Show(RegistrationData entrant)
    {
        (Signature, MyHorse) = (entrant.Signature, entrant.Horse);
        (HorseName.Value, StableName.Value) = (entrant.Horse.Name, entrant.UserName);
        HorseGrade.SetGrade(entrant.Horse.LetterGrade);
        JockeySilk.SetData(entrant.Horse, entrant.PostPosition);
        JockeySilk.SetColors(entrant.Colors);
        ProfilePic.Initialize(SilkPictures.ToShow(entrant.Picture, entrant.Colors));
        OwnerLevel.SetLevel(entrant.OwnerLevel);
        FlagIcon.Sprite = IconManager.FlagSpriteFromCountryCode(SeasonTexts.KnownFlag(entrant.FlagCode));
        Bust?.SetData(entrant.Horse);
        YouStripes?.SetActive(entrant.IsUser);
        if (entrant.IsUser && FoundPlayerHolder is { } ground) (ground.Style, ground.State) = ("row", "you");
    }

    /// <summary>An empty place, with so many dots behind it. Where no blanks part the words, an ellipsis is two signs of three dots.</summary>
    /// <param name="dots">0 to 5</param>
    internal static string AwaitingEntry(int dots) => BkLoc.T("awaitingEntry") + (BkLoc.HasBlanks ? new string('.', dots) : new string('…', dots / 2));

    private void DotText()
    {
        _numDots = (_numDots + 1) % (MostDots + 1);
        AwaitingPlayers?.Value = AwaitingEntry(_numDots);
        _dotTweener = CallAfterUnscaled(DotSeconds, DotText);
    }
}
