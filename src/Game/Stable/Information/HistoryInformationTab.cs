using Klavern.Engine;

namespace Klavern;

/// <summary>The history tab: a horse's career in figures, and each of its races. It is filled once.</summary>
public sealed class HistoryInformationTab : UIComponentBase
{
    public CareerFigures Career = null!;
    public Template RaceResultsTemplate = null!;
    public Node ContentTransform = null!;
    public Node NoRaceText = null!;

    private bool _initialized;

    public void SetData(Horse horse, Action? onComplete = null)
    {
        if (!_initialized)
        {
            var history = horse.GetModule<HistoryModule>();
            NoRaceText.SetActive(history.Starts == 0);
            foreach (var race in history.RaceHistory) RaceResultsTemplate.Instantiate<RaceResultsCard>(ContentTransform).SetData(race, horse);
            Career.Show(history);
        }
        _initialized = true;
        onComplete?.Invoke();
    }
}
