using System.Numerics;
using Klavern.Engine;
using Klavern.Scheduling;

namespace Klavern;

/// <summary>The screen before the start: the odds board in front of the gate.</summary>
public sealed class PreRaceOddsScreen : RaceScreenBase
{
    private const float SecondsBetweenLines = 3.5f;

    public Template PreRaceOddsRowTemplate = null!;
    public Node RowMount = null!;
    public Text RaceTitle = null!;
    public Text RaceLocation = null!;
    public Text RaceDetails = null!;
    public Image Weather = null!;
    public AnimatedDialogue Dialoguer = null!;
    public TrophyImage Trophy = null!;
    public Node Burst = null!;

    /// <summary>The gap above the board, in which the gate is to be seen.</summary>
    public UiRect GateView = null!;

    public static void Open(RaceResult race) => UIManager.Instance.LoadScreen(
        Screens.Screen_PreRaceOdds, new ScreenParams { [RaceKey] = race, [ScreenParamHelper.HIDE_STATIC_BACKGROUND] = true });

    /// <summary>The horse with the best chance: of equal chances the first, and none where nobody has any.</summary>
    public static Horse? FavoriteOf(OrderedDictionary<Horse, float> chances) =>
        chances.Where(entry => entry.Value > 0).OrderByDescending(entry => entry.Value).FirstOrDefault().Key;

    /// <summary>The caller's word on the favourite, with the odds that interest the player: those of his own horse.</summary>
    public static LocalizedString RemarkOn(Horse favorite, Horse own, OrderedDictionary<Horse, float> chances)
    {
        var names = new BkLocHash("horse", favorite.Name, "odds", RaceTexts.Odds(chances[own]));
        return BkLoc.T(Wordings.Fresh(favorite == own ? "commentaryOddsOwnFavorite" : "commentaryOddsFavorite"), names);
    }

    /// <summary>The caller's greeting, now and then with a look at the sky.</summary>
    public static LocalizedString Welcome(RaceEvent race)
    {
        LocalizationKey[] ofTheSky = race.Conditions switch
        {
            { Weather: WeatherConditions.RAINY } => ["commentaryIntroRain"],
            { Time: TimeOfDay.NIGHT } => ["commentaryIntroNight"],
            { Time: TimeOfDay.SUNSET } => ["commentaryIntroSunset"],
            { Weather: WeatherConditions.CLEAR } => ["commentaryIntroSun"],
            _ => [],
        };
        return BkLoc.T(Wordings.Fresh(["commentaryOddsIntro", "commentaryIntroAny", .. ofTheSky]), new BkLocHash(
            "location", RaceTexts.NameOf(race.Location), "furlongs", race.Conditions.Distance?.ToDigits() ?? ""));
    }

    public void OnContinueSelected() => InRaceScreen.Open(RaceConfig!);

    protected override void ScreenStart()
    {
        if (RaceConfig is not { Race: OfflineRaceEvent race } result)
        {
            Logger.Error("NO race_config param for RaceResults");
            return;
        }
        var chances = new OrderedDictionary<Horse, float>();
        foreach (var horse in result.ResultsByHorse.Keys) chances[horse] = ScheduleHelper.GetPercentChanceToWin(horse, race);
        var favorite = FavoriteOf(chances);

        SetTrophy(race);
        PopulateRows(result, chances, favorite);
        ShowHeading(race);
        Announce(race, favorite == null ? null : RemarkOn(favorite, result.UserHorse!, chances));
        RacetrackManager.Instance.Director?.FrameAt(Rect.ToLocal(GateView.WorldCenter) ?? Vector2.Zero);

        PopupLoader.CloseAllPopups();
        AudioManager.Instance?.StopZavOrMusic();
        AudioManager.Instance?.StopBackgroundMusic();
        AudioManager.Instance?.PlayHorseRaceCall();
    }

    private void SetTrophy(RaceEvent race)
    {
        Trophy.SetTrophy(race);
        Burst.SetActive(Trophy.IsShown);
    }

    private void PopulateRows(RaceResult result, OrderedDictionary<Horse, float> chances, Horse? favorite)
    {
        foreach (var entrant in result.Results.Select(entry => entry.Entrant).OrderBy(entrant => entrant.PostPosition))
        {
            var row = PreRaceOddsRowTemplate.Instantiate<PreRaceOddsRow>(RowMount);
            row.Node.Name = $"{entrant.PostPosition.ToDigits()} - {entrant.Horse.Name}";
            row.Init(entrant, RaceTexts.Odds(chances[entrant.Horse]), entrant.Horse == favorite);
            Entrance.OfRow(row.Node, entrant.PostPosition);
        }
    }

    private void ShowHeading(RaceEvent race)
    {
        RaceTitle.Value = race.Name;
        RaceLocation.Value = RaceTexts.NameOf(race.Location);
        RaceDetails.Value = RaceTexts.Details(race.Conditions);
        Weather.Sprite = IconManager.SpriteFromWeather(race.Conditions.Weather ?? WeatherConditions.CLEAR, race.Conditions.Time ?? TimeOfDay.DAY);
    }

    private void Announce(RaceEvent race, LocalizedString? favorite)
    {
        List<string> lines = [Welcome(race)];
        if (favorite != null) lines.Add(favorite);
        Dialoguer.InitAndBegin(lines, SecondsBetweenLines);
    }
}
