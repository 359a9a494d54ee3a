using Klavern.Engine;
using Klavern.Scheduling;

namespace Klavern;

/// <summary>A race in the week's schedule, with a bell to be reminded of it.</summary>
public sealed class SimpleKlvRaceRow : Component
{
    /// <summary>When the entries open, or when the race was; and that they are open.</summary>
    public Text TimeLabel = null!;
    public Node Opens = null!, OpensLabel = null!, OpenNow = null!;

    public Text RaceNameLabel = null!;
    public Text RaceDetails = null!;
    public Node SubscribeIcon = null!;
    public Node SubscribedIcon = null!;
    public WeatherIcon IconWeather = null!;
    public RaceGradeRequirementComponent RaceGradeReqs = null!;
    public TrophyImage Trophy = null!;
    public Image PurseIcon = null!;
    public Text PurseLabel = null!;

    private Lobby? _lobby;
    private bool _isSubscribed;

    public void SetData(Lobby lobby)
    {
        _lobby = lobby;
        var (race, conditions) = (lobby.Race, lobby.Race.Conditions);
        ShowTimes();
        RaceNameLabel.Value = race.Name;
        RaceDetails.Value = $"{RaceTexts.NameOf(conditions.Direction)} | {RaceTexts.NameOf(conditions.Surface)} | {RaceTexts.Distance(conditions)}";
        var purse = OnlineTerms.Of(lobby).Purse;
        PurseIcon.Sprite = IconManager.SpriteFromVirtualCurrencyBundle(purse);
        PurseLabel.Value = UIUtils.VirtualCurrencyAmount(purse, useKmb: true);
        RaceGradeReqs.SetData(race.Requirements);
        IconWeather.SetData(conditions.Weather ?? WeatherConditions.CLEAR, conditions.Time ?? TimeOfDay.DAY);
        Trophy.SetTrophy(race);
        ShowBell(NotificationManager.HasNotifsPending(lobby.ID));
    }

    public void ShowTimes()
    {
        bool isOver = _lobby!.RaceTime <= BkDateTime.Now, isOpen = !isOver && _lobby.OpenTime <= BkDateTime.Now;
        Opens.SetActive(!isOpen);
        OpensLabel.SetActive(!isOver);
        TimeLabel.Value = TimeOf(isOver ? _lobby.RaceTime : _lobby.OpenTime);
        OpenNow.SetActive(isOpen);
        SubscribeIcon.Parent!.SetActive(!isOver);
    }

    public void OnNotifyButtonPressed() => RaceReminder.Ask(_lobby, ShowBell, _isSubscribed);

    private void ShowBell(bool isSubscribed)
    {
        if (!IsAlive) return;
        _isSubscribed = isSubscribed;
        SubscribeIcon.SetActive(!isSubscribed);
        SubscribedIcon.SetActive(isSubscribed);
    }

    /// <summary>A time of day here. Pages go by the season's day on which a race opens, so it names the day where that is another.</summary>
    private string TimeOf(BkDateTime time)
    {
        var local = time.ToLocalTime();
        return (local.DayOfWeek == _lobby!.OpenTime.DayOfWeek ? "" : local.ToString("ddd", BkLoc.Culture) + " ") + SeasonTexts.TimeOfDay(time);
    }
}
