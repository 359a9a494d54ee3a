namespace Klavern.Engine;

/// <summary>The scheduler of all running coroutines.</summary>
internal static class Routines
{
    private static readonly List<Routine> Running = [];
    private static readonly List<(Routine Routine, long Frame)> Failed = [];

    public static void Start(Routine routine)
    {
        Running.Add(routine);
        routine.Step();
    }

    public static void RunFrame()
    {
        int count = Running.Count;
        for (int i = 0; i < count; i++)
            if (Running[i].IsRunning && !Running[i].WaitsForEndOfFrame && Running[i].CanResume()) Running[i].Step();
        Running.RemoveAll(static routine => !routine.IsRunning);
        LogFailures();
    }

    /// <summary>Resumes what waits for the end of the frame. What begins to wait during this step waits for the next one.</summary>
    public static void RunEndOfFrame()
    {
        int count = Running.Count;
        for (int i = 0; i < count; i++)
        {
            var routine = Running[i];
            if (routine.IsRunning && routine.WaitsForEndOfFrame && routine.Owner.RunsRoutines) routine.Step();
        }
    }

    /// <summary>A routine that waits for the failed one takes the failure over; else it is logged a frame later.</summary>
    public static void ReportUnlessTaken(Routine routine) => Failed.Add((routine, Clock.FrameCount));

    private static void LogFailures()
    {
        if (Failed.Count == 0) return;
        foreach (var (routine, frame) in Failed)
            if (frame < Clock.FrameCount && !routine.FailureWasTaken)
                EngineLog.Exception(routine.Failure!, $"routine of {routine.Owner.GetType().Name}");
        Failed.RemoveAll(static failed => failed.Frame < Clock.FrameCount);
    }
}
