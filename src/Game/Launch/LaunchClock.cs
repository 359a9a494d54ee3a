using System.Diagnostics;
using Klavern.Engine;

namespace Klavern;

/// <summary>Writes into the log how long after the process began each stage of the start was reached.</summary>
public static class LaunchClock
{
    private static readonly DateTime Begin = Process.GetCurrentProcess().StartTime;

    public static void Mark(string stage) =>
        EngineLog.Information(FormattableString.Invariant($"Start: {stage} after {(DateTime.Now - Begin).TotalSeconds:0.00} s"));
}
