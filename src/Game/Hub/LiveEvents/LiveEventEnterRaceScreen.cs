using Klavern.Scheduling;

namespace Klavern;

/// <summary>The screen that chooses the horse for the race of an event's task.</summary>
public sealed class LiveEventEnterRaceScreen : UIScreenBase
{
    private const string RaceKey = "race";

    public HorsePicker Picker = null!;

    private RaceEvent Race => GetScreenParam<RaceEvent>(RaceKey)!;

    public static void Open(RaceEvent race) => UIManager.Instance.LoadScreen(Screens.Screen_LiveEventEnterRace, new ScreenParams { [RaceKey] = race });

    protected override void ScreenStart()
    {
        Picker.SetData(Race, OnlineHorseCardComponent.RaceType.LiveEvent);
        Picker.OnEnter += Enter;
    }

    private void Enter(Horse horse) => RaceLoader.TryRaceLoad(Race as OfflineRaceEvent, horse, onSuccess: null, onFail: null, loadedFromLiveEvent: true);
}
