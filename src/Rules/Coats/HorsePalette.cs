namespace Klavern;

/// <summary>The parts of a horse that have a colour of their own; the secondary ones are the bay areas.</summary>
public enum HorsePalette { Base, Secondary, Mane, Tail }
