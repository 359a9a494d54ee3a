namespace Klavern;

/// <summary>The transitions with which a screen enters.</summary>
public enum TransitionTypes
{
    BRING_IN_FROM_RIGHT = 0,
    BRING_IN_FROM_LEFT = 1,
    APPEAR = 2,
}

/// <summary>The transitions with which a popup enters or leaves.</summary>
public enum PopupTransitionTypes
{
    SCALE_IN = 0,
    SCALE_OUT = 1,
    SLIDE_IN_DOWN = 2,
    SLIDE_IN_UP = 3,
    SLIDE_OUT_DOWN = 4,
    SLIDE_OUT_UP = 5,
    APPEAR = 6,
    DISAPPEAR = 7,
}
