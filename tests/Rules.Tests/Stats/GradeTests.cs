/*
 * Checks how a number becomes a letter grade and how a letter becomes a number again. Each grade
 * has a whole letter and a finer compound letter, each with a range that must contain the value.
 * Values outside the table and unknown letters throw.
 */
using Klavern.Stats;

namespace Klavern.Tests;

public class GradeTests
{
    /// <summary>
    /// The cases sit on the edges of the ranges: 2665 is the last plain C and 2666 the first C+,
    /// 3332 the last B- and 3333 the first B.
    /// </summary>
    [Theory]
    [InlineData(-1, "UNKNOWN", "UNKNOWN", "GRADE_UNKNOWN")]
    [InlineData(0, "UNKNOWN", "UNKNOWN", "GRADE_UNKNOWN")]
    [InlineData(1000, "D", "D", "GRADE_D")]
    [InlineData(2665, "C", "C", "GRADE_C")]
    [InlineData(2666, "C", "C+", "GRADE_C_PLUS")]
    [InlineData(3332, "B", "B-", "GRADE_B_MINUS")]
    [InlineData(3333, "B", "B", "GRADE_B")]
    [InlineData(3999, "B", "B+", "GRADE_B_PLUS")]
    [InlineData(4199, "A", "A-", "GRADE_A_MINUS")]
    [InlineData(4200, "A", "A", "GRADE_A")]
    [InlineData(4599, "A", "A+", "GRADE_A_PLUS")]
    [InlineData(4600, "A", "AA", "GRADE_AA")]
    [InlineData(4999, "A", "AAA", "GRADE_AAA")]
    [InlineData(5000, "S", "S", "GRADE_S")]
    [InlineData(5665, "S", "SS", "GRADE_SS")]
    [InlineData(5999, "S", "SS+", "GRADE_SS_PLUS")]
    public void ValuesHaveLetters(int value, string letter, string compoundLetter, string enumValue)
    {
        var grade = new Grade(value);
        Assert.Equal((letter, compoundLetter, enumValue), (grade.Letter, grade.CompoundLetter, grade.ToString()));
        Assert.True(grade.RangeForLetter.IsInRange(value) && grade.RangeForCompoundLetter.IsInRange(value));
    }

    /// <summary>
    /// Only -1 and 0 count as unknown; the gap from 1 to 999 is refused like values beyond the
    /// ends. The exact message also means that no parameter name is appended to it.
    /// </summary>
    [Theory]
    [InlineData(-2)]
    [InlineData(1)]
    [InlineData(999)]
    [InlineData(6000)]
    public void OtherValuesHaveNone(int value) =>
        Assert.Equal(FormattableString.Invariant($"No letter for {value}."), Assert.Throws<ArgumentOutOfRangeException>(() => new Grade(value)).Message);

    [Fact]
    public void ALetterStandsForTheMiddleOfItsRange()
    {
        // Halves are dropped: C+ runs from 2666 to 2999, whose middle 2832.5 becomes 2832.
        Assert.Equal([-1, 1499, 2332, 2832, 3166, 5832], new[] { "UNKNOWN", "D", "C", "C+", "B-", "SS+" }.Select(letter => Grade.FromLetter(letter).Value));
        Assert.Throws<ArgumentOutOfRangeException>(() => Grade.FromLetter("C-"));
    }

    [Fact]
    public void GradesCompareByWholeLettersAndShareNoRanges()
    {
        // The better letter sorts first: B against A gives 1. Compound letters don't matter, so A-
        // and AAA are equal.
        Assert.Equal([1, -1, 0], [Grade.CompareLetterGrades(new(3999), new(4000)), Grade.CompareLetterGrades(new(4000), new(3999)),
            Grade.CompareLetterGrades(new(4100), new(4999))]);
        // Expand changes the range in place, so a range shared between grades would show up in the
        // next grade.
        new Grade(2700).RangeForCompoundLetter.Expand(100);
        Assert.Equal(new Range(2666, 2999), new Grade(2700).RangeForCompoundLetter);
    }
}
