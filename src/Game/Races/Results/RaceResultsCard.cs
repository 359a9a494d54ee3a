using Klavern.Engine;

namespace Klavern;

/// <summary>The card of one race in a horse's history.</summary>
public sealed class RaceResultsCard : UIComponentBase
{
    public Text RaceNameLabel = null!;
    public Text PurseLabel = null!;
    public Text FinishLabel = null!;
    public Text DistLabel = null!;
    public Text TimeLabel = null!;
    public Node ZavOrLogo = null!;
    public Node VsPointsIcon = null!;
    public Node CashIcon = null!;

    /// <param name="horse">Whose race it was; the record tells all that shows.</param>
    public void SetData(Model.HistoricRace race, Horse horse)
    {
        RaceNameLabel.Value = new LocalizedString(race.RaceName.ToUpperInvariant());
        ZavOrLogo.SetActive(race.WasOnline);
        VsPointsIcon.SetActive(race.WasOnline);
        CashIcon.SetActive(!race.WasOnline);
        PurseLabel.Value = UIUtils.ToKMB(race.Winnings);
        FinishLabel.Value = RaceTexts.Place(race.FinishPosition);
        TimeLabel.Value = UIUtils.GetRaceTimeString(race.Time);
        var conditions = new[] { race.Direction, race.Surface }.Where(key => !string.IsNullOrEmpty(key)).Select(key => " | " + BkLoc.T(key).ToUpper());
        string details = BkLoc.T("pastRaceDetails", new BkLocHash("age", UIUtils.AgeToShortDate(race.MonthsOld), "furlongs", race.Furlongs.ToDigits()));
        DistLabel.Value = details + string.Concat(conditions);
    }
}
