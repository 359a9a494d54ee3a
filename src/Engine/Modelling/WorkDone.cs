namespace Klavern.Engine.Modelling;

/// <summary>The progress of some long work. The workers add their shares, on whatever thread they are.</summary>
public sealed class WorkDone
{
    private const float Units = 1_000_000;
    private int _done;

    /// <summary>From 0 to 1.</summary>
    public float Share => Math.Min(1, Volatile.Read(ref _done) / Units);

    public void Add(float share) => Interlocked.Add(ref _done, (int)(share * Units));

    public void Finish() => Volatile.Write(ref _done, (int)Units);
}
