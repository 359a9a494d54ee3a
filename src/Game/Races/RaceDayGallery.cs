using Klavern.Engine;
using Klavern.Scheduling;

namespace Klavern;

/// <summary>The views from the odds board to the way home, with a race that needs no server.</summary>
internal sealed class RaceDayGallery : GalleryPage
{
    public override string Title => "Race day";

    public override Dictionary<string, Action> Views => new()
    {
        ["odds"] = () => RaceLoader.OnRaceAllowed(Race()),
        ["major-race"] = () => OnTrack(MajorRaceIntroScreen.Open),
        ["finish-brief"] = () => OnTrack(RaceFinishBriefScreen.Open),
        ["results"] = () => OnTrack(race => RaceResultsScreen.Open(race, loadedFromRace: true, loadedFromOnline: false)),
        ["online-results"] = () => OnTrack(race => RaceResultsScreen.Open(race, loadedFromRace: true, loadedFromOnline: true)),
        ["after-race"] = () =>
        {
            Manager.SetHudVisibility(false);
            PostRaceHorseInfoScreen.Open(Race());
        },
        ["top-class"] = PopupRaceTierInfo.Open,
        ["race-parts"] = ShowParts,
    };

    /// <summary>A graded race that teaches a skill and opens a training ground.</summary>
    private static RaceResult Race()
    {
        var race = TrialRace.Run(new RaceConditions
        {
            Distance = 7, Surface = TrackSurfaces.DIRT, Direction = TrackDirections.TURN_LEFT, Weather = WeatherConditions.CLEAR, Time = TimeOfDay.DAY,
        });
        race.Race.Tier = RaceTiers.GI;
        race.LearnedSkills.Add(new HorseSkill(SkillName.Dirt, SkillLevel.SKILL_GREAT, isKnown: true));
        race.UnlockedTrainingSurfaces.Add(TrainingType.SURFACE_HILL);
        return race;
    }

    private static void OnTrack(Action<RaceResult> open)
    {
        var race = Race();
        Manager.SetHudVisibility(false);
        RacetrackManager.Instance.PrepareRace(race, () => open(race));
    }

    private static void ShowParts()
    {
        var sheet = Gallery.Replace(Layouts.Instantiate("Prefabs/Development/Sheet/RaceParts", Manager.LayerOverlay))!;
        foreach (var (i, card) in sheet.GetComponentsInChildren<RaceResultsCard>().Index())
        {
            card.SetData(new Model.HistoricRace
            {
                RaceName = "Millpond Handicap", FinishPosition = (uint)(1 + 4 * i), Time = 84.36f, Furlongs = 7, Winnings = i == 0 ? 3600u : 25,
                MonthsOld = 31, WasOnline = i > 0, Surface = "DIRT", Direction = "TURN_LEFT",
            }, User.CurrentHorse!);
        }
        sheet.GetComponentInChildren<ProfilePicComponent>()!.SetToUserProfilePicture();
        sheet.GetComponentInChildren<OwnerLevelComponent>()!.SetLevel(12);
        sheet.GetComponentInChildren<JockeySilkColorComponent>()!.SetColors(User.Game.Colors);
        sheet.GetComponentInChildren<HorseIconComponent>()!.SetData(User.CurrentHorse!, isUserHorse: true);
        sheet.GetComponentInChildren<SplitProgressBarComponent>()!.SetData(3000, 5000, 0.25f, animate: true);
        sheet.GetComponentInChildren<SparkleEmitter>()!.OnCardAnimReveal();
    }
}
