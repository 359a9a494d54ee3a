using Klavern.Engine;

namespace Klavern;

/// <summary>The row of one runner of a result; online with its owner.</summary>
public sealed class RaceResultRowComponent : Component
{
    /// <summary>Holds everything that shows in the row, which keeps its room when this is hidden.</summary>
    public Node Content = null!;
    public Text? FinishPosition;
    public Text? FinishTime;
    public Text HorseName = null!;
    public Node YouBackground = null!;
    public JockeySilkColorComponent JockeySilkColorSwatch = null!;
    public HorseIconComponent HorseIcon = null!;

    /// <summary>The disc behind the place, and its colours for the first three.</summary>
    public Graphic Medal = null!;
    public Color[] MedalColors = [];

    public bool IsOnlineResultsRow;
    public Node Owner = null!;
    public Text StableName = null!;
    public ProfilePicComponent ProfilePic = null!;
    public OwnerLevelComponent OwnerLevel = null!;
    public Image FlagIcon = null!;
    public GradeIcon HorseGrade = null!;

    public void Init(RegistrationData? entrant, HorseResult result)
    {
        FinishPosition?.Value = RaceTexts.Place(result.FinishPosition);
        FinishTime?.Value = UIUtils.GetRaceTimeString((float)result.FinishTime);
        Medal.Color = MedalColors.ElementAtOrDefault((int)result.FinishPosition - 1);
        if (entrant == null) return;

        HorseName.Value = entrant.Horse.Name;
        YouBackground.SetActive(entrant.IsUser);
        JockeySilkColorSwatch.SetData(entrant.Horse, entrant.PostPosition);
        HorseIcon.SetData(entrant.Horse, isUserHorse: false);
        // A race that was not watched has no 3D horses to take the silks from.
        JockeySilkColorSwatch.SetColors(entrant.Colors);
        HorseIcon.HorseMaskImage.Enabled = true;
        HorseIcon.HorseMaskImage.Color = SilkStripes.Cloth(entrant.Colors.BaseColor);
        if (IsOnlineResultsRow) ShowOwner(entrant);
    }

    public void Reveal()
    {
        Content.SetActive(true);
        BkUtils.PunchScale(Content);
        AudioManager.Instance?.PlayTickSound();
    }

    private void ShowOwner(RegistrationData entrant)
    {
        foreach (var part in (Node[])[Owner, HorseGrade.Node, ProfilePic.Node]) part.SetActive(true);
        StableName.Value = entrant.UserName;
        HorseGrade.SetGrade(entrant.Horse.LetterGrade);
        ProfilePic.Initialize(SilkPictures.ToShow(entrant.Picture, entrant.Colors));
        OwnerLevel.SetLevel(entrant.OwnerLevel);
        FlagIcon.Sprite = IconManager.FlagSpriteFromCountryCode(string.IsNullOrEmpty(entrant.FlagCode) ? null : entrant.FlagCode);
    }
}
