/*
 * Adds a colour and badge pictures to the shared grade, both found by its compound letter. The
 * colour is fetched in the constructor, so a value whose letter is missing from the table cannot
 * become a Grade. Badges are looked up at each access, and a missing one is only logged and
 * returned as null.
 */
using Klavern.Engine;

namespace Klavern;

/// <summary>A grade with its colour and badges.</summary>
public sealed class Grade : Stats.Grade
{
    private static readonly EngineLogger Log = new("Grade");

    /// <summary>
    /// Must stay above the static grades: static fields are initialized from top to bottom, and the
    /// Grade constructor already reads this table.
    /// </summary>
    private static readonly Dictionary<string, Color32> Colors = new()
    {
        ["UNKNOWN"] = new(0, 0, 0),
        ["D"] = new(181, 24, 24),
        ["C"] = new(19, 185, 200),
        ["C+"] = new(18, 142, 188),
        ["B-"] = new(255, 210, 17),
        ["B"] = new(255, 174, 0),
        ["B+"] = new(238, 130, 0),
        ["A-"] = new(187, 204, 83),
        ["A"] = new(177, 229, 84),
        ["A+"] = new(122, 222, 34),
        ["AA"] = new(86, 157, 22),
        ["AAA"] = new(63, 123, 44),
        ["S"] = new(156, 76, 207),
        ["SS"] = new(120, 32, 195),
        ["SS+"] = new(64, 26, 158),
    };

    public static readonly Grade GRADE_UNKNOWN = new(-1);
    public static readonly Grade MINIMUM = new(1000);
    public static readonly Grade MAXIMUM = new(5999);

    /// <exception cref="ArgumentOutOfRangeException">The value has no letter.</exception>
    public Grade(int value) : base(value) => Color = ToColor(CompoundLetter);

    public Grade(Stats.Grade grade) : this(grade.Value) { }

    public Color32 Color { get; }
    public Sprite? SmallSprite => ToSprite(CompoundLetter, small: true);
    public Sprite? FullSprite => ToSprite(CompoundLetter, small: false);

    /// <summary>The grade in the middle of a fine letter's range.</summary>
    public static new Grade FromLetter(string letter) => new(Stats.Grade.FromLetter(letter));

    /// <summary>
    /// A null letter is replaced because the dictionary would throw its own exception for a null
    /// key; this way it fails like an unknown letter.
    /// </summary>
    public static Color32 ToColor(string letter) =>
        Colors.TryGetValue(letter ?? "", out var color) ? color : throw new ArgumentOutOfRangeException(null, $"No color for {letter}.");

    public static Sprite? ToSprite(string letter, bool small)
    {
        // The icon name joins ToEnumValue's result and the size, as in ICON_…_SMALL, so badge
        // names must follow that form.
        var sprite = GameData.GetGradeIcons()[$"ICON_{ToEnumValue(letter)}_{(small ? "SMALL" : "FULL")}"];
        if (sprite == null) Log.Error($"Could not find {(small ? "small" : "full")} sprite for {letter}.");
        return sprite;
    }

    /// <summary>
    /// Only the value counts, so separately built grades of 1000 are equal, while a plain
    /// Stats.Grade is not equal to this one.
    /// </summary>
    public override bool Equals(object? other) => other is Grade grade && grade.Value == Value;
    public override int GetHashCode() => Value;
}
