using Klavern.Engine;

namespace Klavern;

/// <summary>A bar for the versus points in one class of races; pale when there are none.</summary>
public sealed class KLVTodayBarRaceTypeContainer : Component
{
    private const float ShortestBar = 100, AlphaWithoutPoints = 0.2f;

    public Text NumRaces = null!;
    public Graphic Bar = null!;
    public Text VsPoints = null!;

    private float? _fullWidth;

    public void SetData(int numRaces, uint vsPoints, uint maxVsPoints)
    {
        NumRaces.Value = BkLoc.T("week_race_count", new BkLocHash("number", numRaces.ToDigits()));
        VsPoints.Value = UIUtils.ToKMB(vsPoints);
        (Node.GetComponent<CanvasGroup>() ?? Node.AddComponent<CanvasGroup>()).Alpha = vsPoints == 0 ? AlphaWithoutPoints : 1;
        _fullWidth ??= Bar.Rect.Size.X;
        float share = maxVsPoints == 0 ? 0 : (float)vsPoints / maxVsPoints;
        Bar.Rect.Size = Bar.Rect.Size with { X = float.Lerp(ShortestBar, _fullWidth.Value, share) };
    }
}
