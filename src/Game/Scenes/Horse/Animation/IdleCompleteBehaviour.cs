using Klavern.Engine;

namespace Klavern;

/// <summary>Hangs on the idle states: a horse that goes on standing does the next thing when one has ended.</summary>
public static class IdleCompleteBehaviour
{
    public static void OnStateExit(Animator animator)
    {
        if (!animator.GetFlag(HorseStates.IsIdle)) return;
        int done = animator.GetInteger(HorseStates.IdleIndex);
        animator.SetInteger(HorseStates.IdleIndex, done == HorseIdleIndexHelper.Count ? 1 : done + 1);
    }
}
