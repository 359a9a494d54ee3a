using System.Globalization;

namespace Klavern.Engine;

/// <summary>"idle" rests until something happens; "flash 0.3 idle" lasts for 0.3 seconds and hands over to "idle".</summary>
public sealed record TimelineState(string Name, double Seconds, string? Next)
{
    public static TimelineState Parse(string text) => text.Split(' ') switch
    {
        [var name] => new TimelineState(name, double.PositiveInfinity, null),
        [var name, var seconds] => new TimelineState(name, double.Parse(seconds, CultureInfo.InvariantCulture), null),
        [var name, var seconds, var next] => new TimelineState(name, double.Parse(seconds, CultureInfo.InvariantCulture), next),
        _ => throw new FormatException($"'{text}' is not \"state seconds next\""),
    };
}

/// <summary>"shouldFlash flash": the trigger starts that state.</summary>
public sealed record TimelineTrigger(string Name, string State)
{
    public static TimelineTrigger Parse(string text) =>
        text.Split(' ') is [var name, var state] ? new TimelineTrigger(name, state) : throw new FormatException($"'{text}' is not \"trigger state\"");
}

/// <summary>"open 0.4 reveal": tells "reveal" when the state "open" has run for 0.4 seconds.</summary>
public sealed record TimelineEvent(string State, double Seconds, string Name)
{
    public static TimelineEvent Parse(string text) => text.Split(' ') is [var state, var seconds, var name]
        ? new TimelineEvent(state, double.Parse(seconds, CultureInfo.InvariantCulture), name)
        : throw new FormatException($"'{text}' is not \"state seconds event\"");
}
