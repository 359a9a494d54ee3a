/*
 * Reads a motion's time and ease from the current theme on each access and stores neither here.
 */
namespace Klavern.Engine;

/// <summary>Time and ease of one of the theme's motions: <c>bar.FillTo(0.6f, Motion.Meter.Seconds).Ease(Motion.Meter.Ease)</c>.</summary>
public readonly record struct Motion(float Seconds, Ease Ease)
{
    public static Motion ListRow => Named("list-row");
    public static Motion Meter => Named("meter");

    /// <summary>
    /// The ease must match a member of Ease in exact case, or Enum.Parse throws.
    /// </summary>
    public static Motion Named(string name) => Theme.Current.Has("motion." + name)
        ? new(Theme.Current.Number($"motion.{name}.time"), Enum.Parse<Ease>(Theme.Current.Name($"motion.{name}.ease")))
        : throw new FormatException($"the theme has no motion '{name}'");
}
