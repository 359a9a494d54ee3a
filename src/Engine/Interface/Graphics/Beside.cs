namespace Klavern.Engine;

/// <summary>What a graphic shows left and right of the canvas in a wide window. Its rectangle and its touches stay on the canvas.</summary>
public enum Beside
{
    Nothing,

    /// <summary>It is drawn as much wider as the window is: fades, the 3D picture.</summary>
    Stretch,

    /// <summary>What overhangs the canvas shows, and again and again where that is not enough.</summary>
    Repeat,

    /// <summary>It grows from the window's middle until it covers the window: painted scenes.</summary>
    Fill,

    /// <summary>It is drawn wherever it flies, on the canvas and beside it.</summary>
    Free,

    /// <summary>The ink of a screen. It ends with a shadow on the world beside it; where there is no room for a world, its ground goes on.</summary>
    Ground,

    /// <summary>A shade below words, a scrim below a list: it runs out beside the panel.</summary>
    Shade,

    /// <summary>The scrim of a question that must be answered, or of a lock: the world beside the panel is dimmed, too, but less.</summary>
    Dim,
}
