namespace Klavern.Engine;

/// <summary>How a panel, a button in one state or a part of a control is painted. Lengths are canvas units.</summary>
public sealed class Surface
{
    /// <summary>One colour, or two from top to bottom; none paints no area.</summary>
    public required Color[] Fill { get; init; }
    public Color? Line { get; init; }
    public float LineWidth { get; init; }

    /// <summary>The darker band inside the lower end that makes a button thick.</summary>
    public Color? Edge { get; init; }
    public float EdgeHeight { get; init; }

    /// <summary>How far a pressed button has gone down.</summary>
    public float Sink { get; init; }

    /// <summary>A thin light line at the upper end.</summary>
    public Color? Shine { get; init; }
    public float Radius { get; init; }
    public required ShadowLayer[] Shadow { get; init; }
    public float Pad { get; init; }

    /// <summary>For texts and glyphs on it.</summary>
    public Color Text { get; init; }

    /// <summary>False for mere decoration, on which texts keep the colour of the surface below.</summary>
    public bool HasText { get; init; }

    /// <summary>How far up what stands on it is moved, to be centred on the face of a button instead of on its whole height.</summary>
    public float ContentLift => (EdgeHeight - Sink) / 2;

    /// <summary>A dark ground: colours take their lighter shade on it.</summary>
    public bool IsInk { get; init; }
}

public readonly record struct ShadowLayer(float Y, float Blur, Color Color);
