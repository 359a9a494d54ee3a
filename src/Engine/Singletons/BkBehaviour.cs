namespace Klavern.Engine;

/// <summary>A component whose creation state can be asked for.</summary>
public abstract class BkBehaviour : Component
{
    public bool IsAwake { get; private set; }
    public bool IsStarted { get; private set; }

    protected virtual void BkAwake() { }
    protected virtual void BkStart() { }

    protected override void OnCreate()
    {
        BkAwake();
        IsAwake = true;
    }

    protected override void OnFirstFrame()
    {
        BkStart();
        IsStarted = true;
    }
}
