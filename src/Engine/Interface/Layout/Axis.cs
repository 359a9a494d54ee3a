namespace Klavern.Engine;

public enum Axis { Horizontal, Vertical }
