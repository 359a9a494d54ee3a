using System.Globalization;

namespace Klavern;

/// <summary>The field at the end of one furlong, the leader first, as the commentator sees it. Gaps need a field of three.</summary>
public sealed class FurlongDetails(List<FurlongDetails.HorseAndTime> sortedHorses)
{
    private const float LengthsPerSecond = 5;

    /// <summary>A runner's times in seconds: from the start, and for this furlong.</summary>
    public sealed record HorseAndTime(Horse TheHorse, int PostPosition, float TotalTime, float FurlongTime);

    public List<HorseAndTime> SortedHorsesAtFurlong { get; } = sortedHorses;

    public HorseAndTime LeaderHorse => SortedHorsesAtFurlong[0];
    public HorseAndTime SecondPlaceHorse => SortedHorsesAtFurlong[1];
    public HorseAndTime ThirdPlaceHorse => SortedHorsesAtFurlong[2];
    public HorseAndTime LastPlaceHorse => SortedHorsesAtFurlong[^1];

    /// <summary>The runner in front at a moment on the way to the post.</summary>
    public HorseAndTime LeaderAt(float time) =>
        SortedHorsesAtFurlong.MaxBy(runner => (time - runner.TotalTime) / runner.FurlongTime)!;

    public string LengthsBetweenFirstAndSecond => LengthsStringFromTimeDiff(SecondPlaceHorse.TotalTime - LeaderHorse.TotalTime);
    public string LengthsBetweenSecondAndThird => LengthsStringFromTimeDiff(ThirdPlaceHorse.TotalTime - SecondPlaceHorse.TotalTime);

    /// <summary>A gap as racing people tell it: "nose", "half", or a number of lengths.</summary>
    public static string LengthsStringFromTimeDiff(float seconds) => (seconds * LengthsPerSecond) switch
    {
        < 0.1f => "nose",
        < 0.2f => "head",
        < 0.3f => "neck",
        < 0.6f => "half",
        < 0.9f => "3/4",
        < 1f => "1",
        var lengths => MathF.Round(lengths, MidpointRounding.ToEven).ToString("0", CultureInfo.InvariantCulture),
    };
}
