using System.Text;

namespace Klavern;

/// <summary>Durations as short texts for countdowns; what is over reads as nothing.</summary>
public static class UITimeFormatter
{
    public static string GetString(double seconds) => GetString(TimeSpan.FromSeconds(Math.Truncate(seconds)));
    public static string GetString(int seconds) => GetString(TimeSpan.FromSeconds(seconds));

    /// <summary>A duration in its two largest units; below an hour always minutes and seconds.</summary>
    public static string GetString(TimeSpan time)
    {
        var text = new StringBuilder();
        if (time.Days >= 1)
        {
            AddDays(text, time.Days);
            if (time.Hours >= 1) AddHours(text, time.Hours);
        }
        else if (time.Hours >= 1)
        {
            AddHours(text, time.Hours);
            if (time.Minutes >= 1) AddMinutes(text, time.Minutes);
        }
        else AddShortTime(text, time);
        return text.ToString();
    }

    public static string GetLongerString(double seconds) => GetLongerString(TimeSpan.FromSeconds(Math.Truncate(seconds)));
    public static string GetLongerString(int seconds) => GetLongerString(TimeSpan.FromSeconds(seconds));

    /// <summary>A duration in all units from the largest one down to seconds.</summary>
    public static string GetLongerString(TimeSpan time)
    {
        var text = new StringBuilder();
        if (time.Days >= 1) AddDays(text, time.Days);
        if (time.Days >= 1 || time.Hours >= 1) AddHours(text, time.Hours);
        AddShortTime(text, time);
        return text.ToString();
    }

    public static void AddDays(StringBuilder text, int count) => AddUnit(text, count.ToDigits(), "timeD");
    public static void AddHours(StringBuilder text, int count) => AddUnit(text, count.ToDigits(), "timeH");
    public static void AddMinutes(StringBuilder text, int count) => AddUnit(text, count.ToDigits(), "timeM");
    public static void AddSeconds(StringBuilder text, int count) => AddUnit(text, count.ToDigits(), "timeS");

    /// <summary>Adds a number with its unit. No line breaks between the two.</summary>
    public static void AddUnit(StringBuilder text, string number, LocalizationKey unit)
    {
        if (text.Length > 0 && BkLoc.HasBlanks) text.Append(' ');
        text.Append(BkLoc.T(unit, new BkLocHash("number", number)).Text.Replace(' ', '\u00A0'));
    }

    private static void AddShortTime(StringBuilder text, TimeSpan time)
    {
        if (time.TotalSeconds <= -0.01) return;
        AddMinutes(text, time.Minutes);
        AddSeconds(text, time.Seconds);
    }
}
