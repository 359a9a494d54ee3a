using Klavern.Engine;

namespace Klavern;

/// <summary>A table of what a horse has earned and done. Nothing fills it: it shows the texts of its layout.</summary>
public sealed class BasicHorseInfoComponent : Component
{
    public Text? HorseNameLabel, CalendarTimeLabel, SkillLabel, SkillValueLabel, RestLabel, RestValueLabel;
    public Text? PotentialEarningsLabel, PotentialEarningsValueLabel, LiftimeEarningsLabel, LiftimeEarningsValueLabel;
    public Text? RacesValueLabel, Races123ValueLabel, PointsEarnedLabel;
    public Image? Mask;

    /// <summary>For the layout: a tap stays here.</summary>
    public void OnHorseDetailsSelected() { }
}
