namespace Klavern;

/// <summary>Logs how long the steps of one task took, each counted from the start of the task.</summary>
public sealed class SimpleProfiler(string context)
{
    private readonly string _context = context;
    private readonly DateTime _start = DateTime.Now;

    public void Mark(string task) =>
        Logger.Debug(string.Format("{0} - {1:N2} milliseconds: {2}", _context, (DateTime.Now - _start).TotalMilliseconds, task));
}
