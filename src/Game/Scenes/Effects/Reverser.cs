using Klavern.Engine;

namespace Klavern;

/// <summary>
/// Mirrors something back in races that are shown mirrored, so that numbers and letters still read as they should.
/// It decides once, on creation: it belongs in things that are made for each race.
/// </summary>
public abstract class Reverser : Component
{
    public bool IsReversed { get; private set; }

    protected sealed override void OnCreate()
    {
        Init();
        IsReversed = HorseActor.IsRaceInReverse();
        ReverseTexture();
    }

    protected abstract void Init();
    protected abstract void ReverseTexture();
}
