using Klavern.Engine;

namespace Klavern;

/// <summary>Runs when an idle animation has ended: a horse that goes on standing plays the next one.</summary>
public static class IdleCompleteBehaviour
{
    public static void OnStateExit(Animator animator)
    {
        if (!animator.GetFlag(HorseStates.IsIdle)) return;
        int done = animator.GetInteger(HorseStates.IdleIndex);
        animator.SetInteger(HorseStates.IdleIndex, done == HorseIdleIndexHelper.Count ? 1 : done + 1);
    }
}
