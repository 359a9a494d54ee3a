/*
 * Derives one length of a node from its other length or from its parent's room. Measure tells a
 * group above what the node wants, while SizeSelf sets the length itself and leaves nodes placed
 * by a group alone.
 */
namespace Klavern.Engine;

public enum AspectRule
{
    HeightFollowsWidth,
    WidthFollowsHeight,
    /// <summary>As large as the parent allows.</summary>
    FitParent,
    /// <summary>As small as covers the whole parent.</summary>
    CoverParent,
}

/// <summary>Keeps its node's width at <see cref="Ratio"/> times its height.</summary>
public sealed class KeepAspect : SelfSizing, IMeasured
{
    public float Ratio = 1;
    public AspectRule Rule;

    public Extent Measure(Axis axis)
    {
        var size = Rect.CurrentSize;
        if (axis == Axis.Vertical && Rule == AspectRule.HeightFollowsWidth) return Extent.Fixed(size.X / Ratio);
        // Widths are laid out before heights, so a width that follows the height is taken from the
        // node's own height.
        return Extent.Fixed(Rule == AspectRule.WidthFollowsHeight && axis == Axis.Horizontal ? Rect.OwnSize.Y * Ratio : Rect.OwnSize[(int)axis]);
    }

    internal override void SizeSelf(Axis axis)
    {
        if (Ratio <= 0 || IsPlacedByGroup) return;
        var size = Rect.CurrentSize;
        if (Rule == AspectRule.HeightFollowsWidth && axis == Axis.Vertical) Rect.SetLength(axis, size.X / Ratio);
        if (Rule == AspectRule.WidthFollowsHeight && axis == Axis.Horizontal) Rect.SetLength(axis, size.Y * Ratio);
        if (Rule < AspectRule.FitParent || Node.Parent?.Rect is not { } parent) return;

        var room = parent.CurrentSize;
        // In a room of 200 by 100 with Ratio 1, FitParent lets the height decide and gives 100 by
        // 100; CoverParent takes the width and gives 200 by 200.
        bool heightDecides = room.X / room.Y > Ratio == (Rule == AspectRule.FitParent);
        float width = heightDecides ? room.Y * Ratio : room.X;
        Rect.SetLength(axis, axis == Axis.Horizontal ? width : width / Ratio);
    }
}
