/*
 * Tags a node as one kind of control, so that TutorialManager.GetTutorialTarget can find it below
 * a given node or in the whole scene. That search returns the Rect of the first mark whose MyType
 * matches, so of two equal marks only one is found.
 */
using Klavern.Engine;

namespace Klavern;

/// <summary>Marks a control in a layout that the tutorial can point at.</summary>
public sealed class TutorialTarget : Component
{
    public enum TargetType
    {
        HORSE_RACE_BUTTON = 0,
        HORSE_TRAIN_BUTTON = 1,
        HORSE_BREEDING_BUTTON = 2,
        NEXT_WEEK_BUTTON = 3,
        START_RACE_BUTTON = 4,
        TRAINING_TOGGLE_GROUP = 5,
        FEEDING_BUTTON_GROUP = 6,
        ADD_BREEDING_RIGHTS_BUTTON = 7,
        BREEDING_SCREEN_GROUP = 8,
        GO_TO_TRACK_BUTTON = 9,
        BREEDING_HORSE = 10,
        QUEST_BUTTON = 11,
        CARD_REVEAL_CONTINUE = 12,
        SAW_POST_RACE_RESULTS = 13,
        HORSE_CARD_FORM = 14,
        HORSE_CARD_REST = 15,
        HORSE_CARD_WEIGHT = 16,
        ONLINE_STABLE_NAME = 17,
        RECOMMENDED_TRAINING_BUTTON = 18,
        START_TRAINING_BUTTON = 19,
    }

    /// <summary>
    /// Left unset it is HORSE_RACE_BUTTON, the value 0.
    /// </summary>
    public TargetType MyType;
}
