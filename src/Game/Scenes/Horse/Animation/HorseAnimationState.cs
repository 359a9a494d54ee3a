/*
 * Names the states HorseAnimator compares to ignore a repeated command.
 */
namespace Klavern;

public enum HorseAnimationState
{
    Idle = 0,
    Trot = 1,
    Celebrate = 2,
    Gallop = 3,
    TiredIdle = 4,
    FrozenGallop = 5,
}
