namespace Klavern;

/// <summary>Where cameras stand around the track. Wire cameras run beside the field, tele cameras see it from afar.</summary>
public enum RaceCameraLocation
{
    FRONT_STRETCH_WIRE,
    BACK_STRETCH_WIRE,
    TURN_ONE_ENTRY,
    TURN_ONE_WIRE,
    TURN_ONE_EXIT,
    TURN_TWO_ENTRY,
    TURN_TWO_WIRE,
    TURN_TWO_EXIT,
    BACK_STRETCH_TELE,
    FRONT_STRETCH_TELE,
    FINISH_LINE_TELE,
    FINISH_LINE_WIRE,
    BEAUTY_SHOT_INTRO,

    /// <summary>Only for trip-wires, like the next: the director chooses the camera.</summary>
    FINISH_LINE_OR_FRONT_STRETCH,
    PHOTO_FINISH,
}
