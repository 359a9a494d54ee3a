namespace Klavern.Engine;

/// <summary>One state of an <see cref="Animator"/> and the clip that plays in it.</summary>
public sealed class AnimationState(string name, Clip clip)
{
    public string Name { get; } = name;
    public Clip Clip { get; } = clip;

    /// <summary>Runs when the state is left, before the next one is chosen.</summary>
    public Action<Animator>? OnExit { get; init; }

    /// <summary>Where to go once a clip that does not loop has ended.</summary>
    public Func<Animator, AnimationState>? Next { get; init; }

    /// <summary>Takes over the place in the stride from another such state, so that legs do not cross while they blend.</summary>
    public bool KeepsStride { get; init; }

    /// <summary>Seconds over which the state blends in.</summary>
    public float FadeIn { get; init; } = 0.35f;
}
