using Klavern.Engine;

namespace Klavern;

/// <summary>The name of a great race, in lights, on the way to its start.</summary>
public sealed class MajorRaceIntroScreen : RaceScreenBase
{
    public Text RaceName = null!;

    public static void Open(RaceResult race) => LoadOverRacecourse(Screens.Screen_MajorRaceIntro, race);

    public void ExitScreen() => InRaceScreen.Open(RaceConfig!);

    protected override void ScreenStart() => RaceName.Value = new LocalizedString(RaceConfig?.Race.Name ?? "").ToUpper();
}
