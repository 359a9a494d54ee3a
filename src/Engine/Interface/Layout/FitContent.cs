namespace Klavern.Engine;

/// <summary>Lets a node grow and shrink with its text, picture or children. Below a row or column it has nothing to do.</summary>
public sealed class FitContent : SelfSizing
{
    public bool Width;
    public bool Height = true;

    internal bool Fits(Axis axis) => axis == Axis.Horizontal ? Width : Height;

    internal override void SizeSelf(Axis axis)
    {
        if (IsPlacedByGroup || !Fits(axis)) return;
        Rect.SetLength(axis, Rect.Wanted(axis).Preferred);
    }
}
