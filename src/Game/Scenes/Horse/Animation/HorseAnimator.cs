using Klavern.Engine;

namespace Klavern;

/// <summary>
/// The commands that animate a horse. A command that repeats the last one changes nothing; every command but the whip's own ends the whipping.
/// </summary>
public sealed class HorseAnimator(Animator animator)
{
    private const double FastFurlong = 10, SlowFurlong = 15;

    private readonly float _strideRandomizer = SharedRandom.Range(0.97f, 1.03f);
    private DelayedCall? _whipTweener;
    private double _whipsUntil;
    private HorseAnimationState _animState = HorseAnimationState.Idle;
    private float _playbackSpeedMultiplier = 1;
    private double? _horseFurlongTimeSecs;

    /// <summary>Seconds the runner takes for its furlong: fast horses move their legs faster.</summary>
    public double? HorseFurlongTimeSecs
    {
        get => _horseFurlongTimeSecs;
        set
        {
            _horseFurlongTimeSecs = value;
            animator.Speed = AnimationSpeed;
        }
    }

    public float AnimationSpeed => _strideRandomizer * _playbackSpeedMultiplier * FurlongFactor;

    private float FurlongFactor
    {
        get
        {
            if (_horseFurlongTimeSecs is not { } seconds) return 1;
            double share = Math.Clamp((seconds - FastFurlong) / (SlowFurlong - FastFurlong), 0, 1);
            return (float)(1.1 - 0.2 * share);
        }
    }

    /// <summary>0 stops the animation.</summary>
    public void SetPlaybackSpeed(float multiplier)
    {
        _playbackSpeedMultiplier = multiplier;
        animator.Speed = AnimationSpeed;
    }

    /// <summary>How fast one gait blends into the next, whatever the playback speed.</summary>
    public void SetBlendSpeed(float multiplier) => animator.BlendSpeed = multiplier;

    /// <summary>Lets the horse stand. One that stands already only changes its idle animation.</summary>
    public void DoIdle(int forceIndex = (int)HorseIdleIndex.Any)
    {
        CancelWhip();
        animator.SetFlag(HorseStates.IsTired, false);
        if (_animState != HorseAnimationState.Idle)
        {
            _animState = HorseAnimationState.Idle;
            Go(HorseStates.ShouldIdle);
        }
        animator.SetInteger(HorseStates.IdleIndex, forceIndex == (int)HorseIdleIndex.Any ? HorseIdleIndexHelper.GetRandom() : forceIndex);
        animator.SetFlag(HorseStates.IsIdle, true);
    }

    public void DoTiredIdle()
    {
        CancelWhip();
        if (_animState == HorseAnimationState.TiredIdle) return;
        _animState = HorseAnimationState.TiredIdle;
        animator.SetFlag(HorseStates.IsIdle, true);
        animator.SetFlag(HorseStates.IsTired, true);
        Go(HorseStates.ShouldIdle);
    }

    public void DoTrot() => Move(HorseAnimationState.Trot, HorseStates.ShouldTrot);
    public void DoGallop() => Move(HorseAnimationState.Gallop, HorseStates.ShouldGallop);
    public void DoCelebrate() => Move(HorseAnimationState.Celebrate, HorseStates.ShouldCelebrate);

    /// <summary>
    /// Holds the gallop's still pose, for portraits. It is not recorded as the horse's state, and ends as soon as the horse is told to stand.
    /// </summary>
    public void DoFrozenGallop()
    {
        CancelWhip();
        animator.SetFlag(HorseStates.IsIdle, false);
        Go(HorseStates.ShouldFrozenGallop);
    }

    /// <summary>Whips for a moment, pauses for a moment, and so on until another command comes.</summary>
    public void DoWhip()
    {
        if (!animator.IsAlive) return;
        double seconds = SharedRandom.Range(0.3f, 1.2f);
        _whipsUntil = Clock.UnscaledTime + seconds;
        // A race asks again at every step.
        if (animator.GetFlag(HorseStates.IsWhipping)) return;
        _whipTweener?.Cancel();
        animator.SetFlag(HorseStates.IsWhipping, true);
        animator.SetFlag(HorseStates.IsIdle, false);
        _whipTweener = BkUtils.CallbackWithDelay(PauseWhip, seconds);
    }

    public void CancelWhip()
    {
        _whipTweener?.Cancel();
        _whipTweener = null;
        if (animator.IsAlive) animator.SetFlag(HorseStates.IsWhipping, false);
    }

    /// <summary>Shows the last command's state without waiting for a frame: for pictures taken at once.</summary>
    public void TakeStateAtOnce() => animator.Advance(0);

    /// <summary>Moves the last command's gait on by a share of a stride, so that a field does not run in step.</summary>
    public void ShiftStride(float share)
    {
        TakeStateAtOnce();
        animator.Layers[0].Shift(share);
    }

    private void PauseWhip()
    {
        if (Clock.UnscaledTime < _whipsUntil)
        {
            _whipTweener = BkUtils.CallbackWithDelay(PauseWhip, _whipsUntil - Clock.UnscaledTime);
            return;
        }
        CancelWhip();
        if (animator.IsAlive) _whipTweener = BkUtils.CallbackWithDelay(DoWhip, SharedRandom.Range(0.3f, 1.2f));
    }

    private void Move(HorseAnimationState state, string trigger)
    {
        CancelWhip();
        if (_animState == state) return;
        _animState = state;
        Go(trigger);
        animator.SetFlag(HorseStates.IsIdle, false);
    }

    /// <summary>Triggers a change of state. Of several in one frame the last one counts.</summary>
    private void Go(string trigger)
    {
        animator.ResetTriggers();
        animator.SetTrigger(trigger);
    }
}
