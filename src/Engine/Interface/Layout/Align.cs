namespace Klavern.Engine;

public enum Align { TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight }

public static class Aligns
{
    /// <summary>0 at the left or lower edge, 1 at the right or upper one.</summary>
    public static float Share(this Align align, Axis axis) =>
        axis == Axis.Horizontal ? (int)align % 3 / 2f : 1 - (int)align / 3 / 2f;
}
