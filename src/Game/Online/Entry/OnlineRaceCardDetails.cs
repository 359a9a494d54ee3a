/*
 * Fills the labels, map marker and icons for one race. SetData writes everything from the race
 * itself, including its plain purse; HorsePicker may then call OverrideRacePurse again to show
 * what the chosen horse would run for.
 */
using Klavern.Engine;
using Klavern.Scheduling;

namespace Klavern;

/// <summary>The race at the head of an entry form.</summary>
public sealed class OnlineRaceCardDetails : Component
{
    public Text RaceNameLabel = null!, RaceLocationLabel = null!, WeatherLabel = null!, RaceDetailsLabel = null!, PurseLabel = null!;
    public WeatherIcon IconWeather = null!;
    public MapDisplay Map = null!;
    public Image PurseIcon = null!;
    public RaceGradeRequirementComponent RaceGradeReqs = null!;

    public void SetData(RaceEvent race)
    {
        var conditions = race.Conditions;
        Map.SetMarkerPos(race.Location);
        RaceNameLabel.Value = race.Name;
        RaceLocationLabel.Value = RaceTexts.NameOf(race.Location);
        WeatherLabel.Value = BkLoc.T(conditions.Speed);
        // The icon needs both weather and time; if either is missing it is left as it was.
        if (conditions is { Weather: { } weather, Time: { } time }) IconWeather.SetData(weather, time);
        OverrideRacePurse(race.Purse);
        // No age range means that horses of any age may run, and the text says so.
        string ages = race.Requirements.AgeRange is { } range ? UIUtils.GetFormattedAgeRequirements(range) : BkLoc.T("anyage");
        RaceDetailsLabel.Value = $"{ages} | {RaceTexts.Details(conditions)}";
        RaceGradeReqs.SetData(race.Requirements);
    }

    /// <summary>
    /// Changes icon and amount together, as another purse may be in another currency. Call it after
    /// SetData, which would overwrite it.
    /// </summary>
    public void OverrideRacePurse(VirtualCurrencyBundle purse)
    {
        PurseIcon.Sprite = IconManager.SpriteFromVirtualCurrencyBundle(purse);
        PurseLabel.Value = UIUtils.VirtualCurrencyAmount(purse);
    }

    public void OnInfoButtonPressed() =>
        PopupLoader.LoadImagePop("TOTAL PURSE", "zavor_purse_mod_info", IconManager.SpriteForTutorialLady(), new PopupButtonData("OKAY"));
}
