namespace Klavern.Engine;

/// <summary>
/// The busy indicator: three stripes that rise in turn while the game waits for something. Each is seen through a window as high as it has risen.
/// </summary>
public sealed class Waiting : Component
{
    private const double Round = 0.9;
    private const float Lowest = 0.35f;

    [Layout] private Node First = null!;
    [Layout] private Node Second = null!;
    [Layout] private Node Third = null!;

    protected override void OnFrame()
    {
        Show(First, 0);
        Show(Second, 1);
        Show(Third, 2);
    }

    private void Show(Node stripe, int turn)
    {
        double phase = Clock.UnscaledTime / Round - turn / 3.0;
        double rise = Math.Max(0, Math.Sin((phase - Math.Floor(phase)) * 2 * Math.PI));
        stripe.Rect!.Height = Rect.Height * (Lowest + (1 - Lowest) * (float)rise);
    }
}
