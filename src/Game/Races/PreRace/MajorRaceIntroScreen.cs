using Klavern.Engine;

namespace Klavern;

/// <summary>The title screen of a major race: its name, before the start.</summary>
public sealed class MajorRaceIntroScreen : RaceScreenBase
{
    public Text RaceName = null!;

    public static void Open(RaceResult race) => LoadOverRacecourse(Screens.Screen_MajorRaceIntro, race);

    public void ExitScreen() => InRaceScreen.Open(RaceConfig!);

    protected override void ScreenStart() => RaceName.Value = new LocalizedString(RaceConfig?.Race.Name.ToUpperInvariant() ?? "");
}
