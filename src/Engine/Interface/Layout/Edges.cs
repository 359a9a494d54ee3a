namespace Klavern.Engine;

/// <summary>Padding: room kept free inside the edges of a rectangle.</summary>
public readonly record struct Edges(float Left, float Top, float Right, float Bottom)
{
    public static implicit operator Edges(float all) => new(all, all, all, all);

    /// <summary>"24" for all edges, "24,16" for the sides and for top and bottom, or "left,top,right,bottom".</summary>
    public static Edges Parse(string text) => LayoutValues.Floats(text) switch
    {
        [var all] => all,
        [var sides, var ends] => new Edges(sides, ends, sides, ends),
        [var left, var top, var right, var bottom] => new Edges(left, top, right, bottom),
        _ => throw new FormatException($"'{text}' is not one, two or four lengths"),
    };

    internal float Before(Axis axis) => axis == Axis.Horizontal ? Left : Bottom;
    internal float Along(Axis axis) => axis == Axis.Horizontal ? Left + Right : Top + Bottom;
}
