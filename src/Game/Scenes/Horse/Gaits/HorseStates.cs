/*
 * Build fills an animator with two layers: the body, which triggers send from state to state, and
 * the whip arm, which stays empty unless its flag is set. Callers steer both by the names declared
 * here. The body must be added first, since HorseRig lays the first layer as the whole horse,
 * takes the effort from it alone, and lays later ones over it as parts.
 */
using Klavern.Engine;

namespace Klavern;

/// <summary>
/// The state machine of horse and rider. Standing horses go through their five ways of idling in turn; an adult and a
/// foal take the same commands.
/// </summary>
public static class HorseStates
{
    public const string IsIdle = "isIdle", IsTired = "isTired", IsGrazing = "isGrazing", IdleIndex = "idleIndex", IsWhipping = "isWhipping";
    public const string ShouldIdle = "shouldIdle", ShouldTrot = "shouldTrot", ShouldGallop = "shouldGallop";
    public const string ShouldCelebrate = "shouldCelebrate", ShouldFrozenGallop = "shouldFrozenGallop";

    public static void Build(Animator animator, bool isFoal, bool leadsRight)
    {
        // Needs a value before the real list is made, because the states in that list refer to
        // CurrentIdle, which captures this variable.
        AnimationState[] idles = [];
        idles =
        [
            .. ((Standing[])[new StepForwardStepBack(), new PawAndHeadShake(), new HeadShakeNoseUp(), new LookSideToSide(), new EagerNuzzle()])
                .Select(clip => new AnimationState(clip.GetType().Name, clip) { OnExit = IdleCompleteBehaviour.OnStateExit, Next = CurrentIdle }),
        ];
        var tired = new AnimationState("TiredIdle", new TiredStanding()) { FadeIn = 0.8f };
        var grazing = new AnimationState("Grazing", new Grazing()) { FadeIn = 0.8f };
        var trot = new AnimationState("Trot", new Trot(isFoal)) { KeepsStride = true };
        var gallop = new AnimationState("Gallop", new Gallop(leadsRight)) { FadeIn = 0.4f, KeepsStride = true };
        var celebrate = new AnimationState("Celebrate", new Celebration(leadsRight)) { FadeIn = 0.6f, KeepsStride = true };
        var frozen = new AnimationState("FrozenGallop", new FrozenGallop()) { FadeIn = 0 };

        var body = animator.AddLayer()
            .When(a => a.UseTrigger(ShouldFrozenGallop), _ => frozen)
            .When(a => a.UseTrigger(ShouldCelebrate), _ => celebrate)
            .When(a => a.UseTrigger(ShouldGallop), _ => gallop)
            .When(a => a.UseTrigger(ShouldTrot), _ => trot)
            .When(a => a.UseTrigger(ShouldIdle), Standing);
        // Stands apart from the chain because its condition reads body, which has no value until
        // the chain returns. The flag alone ends the frozen pose; no trigger is needed.
        body.When(a => body.Current == frozen && a.GetFlag(IsIdle), Standing);

        animator.SetFlag(IsIdle, true);
        animator.SetInteger(IdleIndex, 1);
        body.Start(idles[0]);

        var whip = new AnimationState("Whip", new WhipStroke()) { FadeIn = 0.15f };
        var arm = animator.AddLayer();
        arm.When(a => a.GetFlag(IsWhipping) && arm.Current == null, _ => whip)
            .When(a => !a.GetFlag(IsWhipping) && arm.Current != null, _ => null);

        // The index counts from 1 and is clamped: 0 gives the first idle, 9 the fifth.
        AnimationState CurrentIdle(Animator a) => idles[Math.Clamp(a.GetInteger(IdleIndex), 1, idles.Length) - 1];
        // Grazing goes before tired when both flags are set.
        AnimationState Standing(Animator a) => a.GetFlag(IsGrazing) ? grazing : a.GetFlag(IsTired) ? tired : CurrentIdle(a);
    }
}
