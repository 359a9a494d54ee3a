using static Klavern.Screens;

namespace Klavern;

public static class ScreensUnderWay
{
    extension(Screens screen)
    {
        /// <summary>
        /// A race, a training, a birth: what these screens show goes on meanwhile, and is over when they come again. Nothing may lead away from them unasked.
        /// </summary>
        public bool IsUnderWay => screen is Screen_PreRaceOdds or Screen_InRace or Screen_RaceFinishBrief or Screen_RaceResults or Screen_PostRaceHorseInfo
            or Screen_OnlinePreRace or Screen_OnlineInRace or Screen_TrainingInProgress or Screen_FoalIsBorn;
    }
}
