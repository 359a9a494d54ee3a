/*
 * Carries one iterator from its first step to its end. Routines calls Step once at the start, then
 * again when CanResume agrees or the end of the frame comes; the iterator's current value is what
 * it waits for. Finishing, throwing and stopping all lead to End, which disposes the iterator and
 * reports a failure.
 */
namespace Klavern.Engine;

/// <summary>A coroutine: a running iterator of a component. Another routine can yield it to wait for its end.</summary>
public sealed class Routine : Wait
{
    private readonly IEnumerator<Wait?> _steps;
    private bool _isStepping, _stopAfterStep;

    internal Routine(IEnumerator<Wait?> steps, Component owner)
    {
        _steps = steps;
        Owner = owner;
    }

    public bool IsRunning { get; private set; } = true;
    public override bool IsOver => !IsRunning;

    internal Component Owner { get; }
    internal Exception? Failure { get; private set; }
    internal bool FailureWasTaken { get; private set; }
    /// <summary>
    /// A step in frame 10 sets this to 10, so CanResume refuses until frame 11, even after a null
    /// yield.
    /// </summary>
    internal long ResumeAfterFrame { get; private set; }
    internal bool WaitsForEndOfFrame => ReferenceEquals(_steps.Current, EndOfFrame);

    /// <summary>Runs its finally blocks and ends it.</summary>
    public void Stop()
    {
        if (!IsRunning) return;
        // A routine that stops itself is still inside MoveNext, so its end waits until that step
        // returns.
        if (_isStepping) _stopAfterStep = true;
        else End(null);
    }

    internal bool CanResume()
    {
        if (!Owner.RunsRoutines || ResumeAfterFrame >= Clock.FrameCount) return false;
        return _steps.Current is not { } wait || wait.IsOver;
    }

    internal void Step()
    {
        // The awaited routine's failure ends this one without another step; marking it as taken
        // keeps it from being logged twice.
        if (_steps.Current is Routine { Failure: { } failure } other)
        {
            other.FailureWasTaken = true;
            End(failure);
            return;
        }
        try
        {
            _isStepping = true;
            bool goesOn = _steps.MoveNext();
            _isStepping = false;
            ResumeAfterFrame = Clock.FrameCount;
            if (!goesOn || _stopAfterStep) End(null);
        }
        catch (Exception e)
        {
            _isStepping = false;
            End(e);
        }
    }

    private void End(Exception? failure)
    {
        // Cleared before Dispose, so that a finally block calling Stop returns at once.
        IsRunning = false;
        Failure = failure;
        Owner.Forget(this);
        try { _steps.Dispose(); }
        catch (Exception e) { EngineLog.Exception(e, "end of a routine"); }
        if (failure != null) Routines.ReportUnlessTaken(this);
    }
}
