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
        public bool IsUnderWay => screen is Screen_PreRaceOdds or Screen_InRace or Screen_RaceFinishBrief or Screen_RaceResults or Screen_PostRaceHorseInfo
            or Screen_OnlinePreRace or Screen_OnlineInRace or Screen_TrainingInProgress or Screen_FoalIsBorn;
    }
}
