namespace Klavern.Engine;

/// <summary>What a graphic shows left and right of the canvas in a wide window. Its rectangle and its touches stay on the canvas.</summary>
public enum Beside
{
    Nothing,

    /// <summary>It is drawn as much wider as the window is: fades, shades, the 3D picture.</summary>
    Stretch,

    /// <summary>What overhangs the canvas shows, and again and again where that is not enough.</summary>
    Repeat,

    /// <summary>The ink ground that lies around screens without 3D.</summary>
    Ground,
}
