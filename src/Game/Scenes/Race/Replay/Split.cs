namespace Klavern;

/// <summary>A line of the timing board: who was first at a quarter-mile post or at the finish, and when.</summary>
/// <param name="splitTime">That runner's seconds since the post before.</param>
public sealed class Split(int furlong, string horseName, double splitTime, double timePassed)
{
    private static readonly string[] Quarters = ["1/4", "1/2", "3/4"];

    private bool _isFinal;

    /// <summary>The quarter miles up to here. A finish half way to the next takes the even number.</summary>
    public int Number => (int)Math.Round(Furlong * 0.5);

    public int Furlong { get; } = furlong;
    public string HorseName { get; } = horseName;
    public double SplitTime { get; } = splitTime;
    public double TimePassed { get; } = timePassed;

    /// <summary>"1/2", "1 MILE", "1 1/4", or the word for the finish.</summary>
    public string Fraction => _isFinal ? BkLoc.T("FINISH") : ToFraction(Number);

    public void SetAsFinal() => _isFinal = true;

    private static string ToFraction(int number) => Math.DivRem(number, 4) switch
    {
        (var miles, 0) => BkLoc.T("splitMiles", new BkLocHash("miles", miles.ToDigits())),
        (0, var quarters) => Quarters[quarters - 1],
        var (miles, quarters) => $"{miles.ToDigits()} {Quarters[quarters - 1]}",
    };
}
