namespace Klavern;

/// <summary>Countdown texts: a sentence with the time left in the place of its "{time}". They stop at zero.</summary>
public static class Countdown
{
    public static LocalizedString EndsIn(BkDateTime end) => Long("endsInTime", BkDateTime.TimeUntil(end).TotalSeconds);

    /// <summary>A countdown with the two largest units.</summary>
    public static LocalizedString Short(LocalizationKey key, double seconds) =>
        BkLoc.T(key, new BkLocHash("time", UITimeFormatter.GetString(Math.Max(0, seconds))));

    /// <summary>A countdown with all units down to seconds.</summary>
    public static LocalizedString Long(LocalizationKey key, double seconds) =>
        BkLoc.T(key, new BkLocHash("time", UITimeFormatter.GetLongerString(Math.Max(0, seconds))));
}
