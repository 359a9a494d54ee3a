using Klavern.Engine;

namespace Klavern;

/// <summary>A meter of the distances that suit a horse, in words and as a row of furlongs.</summary>
public sealed class DistanceMeter : Component
{
    public Text MeterLabel = null!;
    public Template DistanceCell = null!;
    public Node DistanceCellMount = null!;

    [Layout] private int _maxRaceFurlongs = 14;
    [Layout] private int _minRaceFurlongs = 1;

    private readonly List<DistanceMeterCell> _meterCells = [];
    private Range _range = new(3, 8);

    protected override void OnCreate()
    {
        for (int furlongs = _minRaceFurlongs; furlongs <= _maxRaceFurlongs; furlongs++)
            _meterCells.Add(DistanceCell.Instantiate<DistanceMeterCell>(DistanceCellMount));
        SetData(_range);
    }

    public void SetData(Range furlongs)
    {
        _range = furlongs;
        var (min, max) = (furlongs.MinValue.ToDigits(), furlongs.MaxValue.ToDigits());
        MeterLabel.Value = furlongs.MinValue == furlongs.MaxValue
            ? BkLoc.T("ONEFURLONGBESTDISTANCE", new BkLocHash("maxDist", max))
            : BkLoc.T("BESTDISTANCES", new BkLocHash("minDist", min, "maxDist", max));
        ShowCells();
    }

    private void ShowCells()
    {
        for (int i = 0; i < _meterCells.Count; i++)
        {
            _meterCells[i].SetText("");
            _meterCells[i].SetBG(i + 1 >= _range.MinValue && i + 1 <= _range.MaxValue);
        }
    }
}
