namespace Klavern;

/// <summary>Base of the screens about one decided race. They follow each other over the live racecourse, and no way leads back.</summary>
public abstract class RaceScreenBase : UIScreenBase
{
    protected const string RaceKey = "race_config";

    protected RaceResult? RaceConfig => GetScreenParams()?.GetValueOrDefault(RaceKey) as RaceResult;

    protected static void LoadOverRacecourse(Screens screen, RaceResult race, ScreenParams? parameters = null)
    {
        parameters ??= [];
        parameters[RaceKey] = race;
        parameters[ScreenParamHelper.HIDE_STATIC_BACKGROUND] = true;
        UIManager.Instance.LoadScreenWithoutWayBack(screen, parameters);
    }
}
