using static Klavern.Screens;

namespace Klavern;

public static class ScreensUnderWay
{
    extension(Screens screen)
    {
        /// <summary>
        /// Whether the screen shows something that goes on meanwhile: a race, a training, a birth. It would be over when the player comes back, so nothing may
        /// lead away unasked.
        /// </summary>
        public bool IsUnderWay => screen.IsBeforeResult
            || screen is Screen_RaceResults or Screen_PostRaceHorseInfo or Screen_TrainingInProgress or Screen_FoalIsBorn;

        /// <summary>The race is decided, and the player has yet to see how.</summary>
        public bool IsBeforeResult =>
            screen is Screen_PreRaceOdds or Screen_InRace or Screen_RaceFinishBrief or Screen_OnlinePreRace or Screen_OnlineInRace;
    }
}
