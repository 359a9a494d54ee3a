using Klavern.Engine;
using Klavern.Online;

namespace Klavern;

/// <summary>A season's name and its countdown, by the server's clock.</summary>
public sealed class CurrentSeasonStatusBar : UIComponentBase
{
    public Text CurrentSeasonName = null!;
    public Text SeasonCountdownTimer = null!;
    public ProgressBar? SeasonProgressBar;

    private BkDateTime? _seasonStart, _seasonEnd;

    public void Initialize(SeasonState season)
    {
        (_seasonStart, _seasonEnd) = (season.SeasonStart, season.SeasonEnd);
        CurrentSeasonName.Value = SeasonTexts.Name(season.SeasonNumber);
        HasOneSecondTickTimer = true;
        OnOneSecondTick();
    }

    protected override void OnOneSecondTick()
    {
        double left = _seasonEnd == null ? 0 : BkDateTime.TimeUntil(_seasonEnd).TotalSeconds;
        SeasonCountdownTimer.Value = left > 0 ? Countdown.Long("endsInTime", left) : BkLoc.T("resyncing");
        if (_seasonStart == null || _seasonEnd == null) return;
        SeasonProgressBar?.SetData(new LocalizedString(""), "", (float)((BkDateTime.Now - _seasonStart) / (_seasonEnd - _seasonStart)), animate: false);
    }
}
