namespace Klavern.Stats;

/// <summary>
/// The quality of a horse or of one attribute: a number from 1000 to 5999 with a coarse letter (C)
/// and a fine one (C+). 0 and -1 stand for unknown; no other number has a letter.
/// </summary>
public class Grade
{
    public const string UNKNOWN = "UNKNOWN", D = "D", C = "C", B = "B", A = "A", S = "S", MINUS = "-", PLUS = "+";

    private static readonly OrderedDictionary<string, Range> CoarseGradeRanges = new()
    {
        [UNKNOWN] = new(-1, 0),
        [D] = new(1000, 1999),
        [C] = new(2000, 2999),
        [B] = new(3000, 3999),
        [A] = new(4000, 4999),
        [S] = new(5000, 5999),
    };

    private static readonly OrderedDictionary<string, Range> GradeRanges = new()
    {
        [UNKNOWN] = new(-1, 0),
        [D] = new(1000, 1999),
        [C] = new(2000, 2665),
        [C + PLUS] = new(2666, 2999),
        [B + MINUS] = new(3000, 3332),
        [B] = new(3333, 3665),
        [B + PLUS] = new(3666, 3999),
        [A + MINUS] = new(4000, 4199),
        [A] = new(4200, 4399),
        [A + PLUS] = new(4400, 4599),
        [A + A] = new(4600, 4799),
        [A + A + A] = new(4800, 4999),
        [S] = new(5000, 5332),
        [S + S] = new(5333, 5665),
        [S + S + PLUS] = new(5666, 5999),
    };

    /// <exception cref="ArgumentOutOfRangeException">The value has no letter.</exception>
    public Grade(int value)
    {
        Value = value;
        Letter = ToLetter(value);
        CompoundLetter = ToCompoundLetter(value);
        EnumValue = ToEnumValue(CompoundLetter);
        RangeForLetter = ToRangeForLetter(Letter);
        RangeForCompoundLetter = ToRangeForCompoundLetter(CompoundLetter);
    }

    public int Value { get; }
    public string Letter { get; }
    public string CompoundLetter { get; }

    /// <summary>The fine letter as a name: GRADE_C_PLUS.</summary>
    public string EnumValue { get; }

    /// <summary>The coarse letter above this one; empty above the best.</summary>
    public string NextLetter => IsValid(RangeForLetter.MaxValue + 1) ? ToLetter(RangeForLetter.MaxValue + 1) : "";

    public Range RangeForLetter { get; }
    public Range RangeForCompoundLetter { get; }

    /// <summary>Whether a number has a letter, so that a grade can be made of it.</summary>
    public static bool IsValid(int value) => CoarseGradeRanges.Values.Any(range => range.IsInRange(value));

    public static string ToLetter(int value) => LetterIn(CoarseGradeRanges, value);

    public static string ToCompoundLetter(int value) => LetterIn(GradeRanges, value);

    /// <summary>The fine letters from the lowest to the value's own.</summary>
    public static IEnumerable<string> CompoundLettersUpTo(int value) =>
        GradeRanges.Where(range => range.Key != UNKNOWN && range.Value.MinValue <= value).Select(range => range.Key);

    public static string ToEnumValue(string letter) =>
        "GRADE_" + letter.Replace(MINUS, "_MINUS").Replace(PLUS, "_PLUS");

    public static Range ToRangeForLetter(string letter) => CopyOfRange(CoarseGradeRanges, letter);

    public static Range ToRangeForCompoundLetter(string letter) => CopyOfRange(GradeRanges, letter);

    /// <summary>The grade in the middle of a fine letter's range.</summary>
    public static Grade FromLetter(string letter) => GradeRanges.TryGetValue(letter, out var range)
        ? new Grade(range.Average())
        : throw new ArgumentOutOfRangeException(null, $"No comparable grade for {letter}.");

    /// <summary>How many coarse letters the second grade lies above the first.</summary>
    public static int CompareLetterGrades(Grade first, Grade second) => second.Value / 1000 - first.Value / 1000;

    public override string ToString() => EnumValue;

    private static string LetterIn(OrderedDictionary<string, Range> ranges, int value)
    {
        foreach (var (letter, range) in ranges)
            if (range.IsInRange(value)) return letter;
        throw new ArgumentOutOfRangeException(null, FormattableString.Invariant($"No letter for {value}."));
    }

    private static Range CopyOfRange(OrderedDictionary<string, Range> ranges, string letter) =>
        ranges.TryGetValue(letter, out var range)
            ? new Range(range)
            : throw new ArgumentOutOfRangeException(null, $"No range for {letter}.");
}
