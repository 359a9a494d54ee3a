namespace Klavern;

/// <summary>Where the player goes after the won cards; the reveal screen hands it on to the summary.</summary>
public readonly record struct WayOn(Screens NextScreen, bool ReopensStore)
{
    private const string NextScreenKey = "nextScreen", StoreKey = "loadIAP";

    public static WayOn Of(UIScreenBase view) =>
        new(view.GetScreenParam(NextScreenKey, Screens.Screen_ChooseBreedingPartner), view.HasScreenParam(StoreKey));

    public ScreenParams ToParams()
    {
        var parameters = new ScreenParams { [NextScreenKey] = NextScreen };
        if (ReopensStore) parameters[StoreKey] = null;
        return parameters;
    }

    public void LoadScreen()
    {
        // Back from the stable must not lead to the stable.
        if (NextScreen == Screens.Screen_RaceHorses) UIUtils.ReturnToMainMenu();
        else UIManager.Instance.LoadScreen(NextScreen, new ScreenParams
        {
            [ScreenParamHelper.SCREEN_TRANSITION] = TransitionTypes.APPEAR,
            [ScreenParamHelper.FORCE_PREVIOUS_SCREEN] = NextScreen == Screens.Screen_ZAVORHome ? Screens.SCREEN_NONE : Screens.Screen_RaceHorses,
        });
    }
}
