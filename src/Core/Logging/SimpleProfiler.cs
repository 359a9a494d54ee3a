namespace Klavern;

/// <summary>Logs how long the steps of one task took, each counted from the start of the task.</summary>
public sealed class SimpleProfiler(string context)
{
    private readonly string _context = context;
    private readonly DateTime _start = DateTime.Now;

    public void Mark(string task) =>
        Logger.Debug($"{_context} - {(DateTime.Now - _start).TotalMilliseconds:N2} milliseconds: {task}");
}
