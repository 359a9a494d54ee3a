namespace Klavern;

/// <summary>Where the player goes after the won cards; the reveal screen hands it on to the summary.</summary>
/// <param name="History">The way to the next screen, which shows again as it was. Null where it is loaded afresh.</param>
public readonly record struct WayOn(Screens NextScreen, bool ReopensStore, IReadOnlyList<ScreenData>? History = null)
{
    private const string NextScreenKey = "nextScreen", StoreKey = "loadIAP", HistoryKey = "history";

    public static WayOn Of(UIScreenBase view) => new(view.GetScreenParam(NextScreenKey, Screens.Screen_ChooseBreedingPartner),
        view.HasScreenParam(StoreKey), view.GetScreenParam<IReadOnlyList<ScreenData>>(HistoryKey));

    /// <summary>The way back to the screen that shows now. When cards are drawn from the reveal itself, it is the way on from the first ones.</summary>
    public static WayOn BackHere(bool reopensStore)
    {
        var screen = UIManager.Instance.CurrentScreen;
        var history = UIManager.Instance.ScreenHistory;
        if (screen == Screens.Screen_CardReveal && history is [.., { Params: { } parameters }])
            return new WayOn(parameters.Get(NextScreenKey, Screens.Screen_RaceHorses), reopensStore, parameters.Get<IReadOnlyList<ScreenData>>(HistoryKey));
        if (screen.IsUnderWay) return new WayOn(Screens.Screen_RaceHorses, reopensStore);
        return new WayOn(screen, reopensStore, history is [.., { } last] && last.Key == screen ? history : null);
    }

    public ScreenParams ToParams()
    {
        var parameters = new ScreenParams { [NextScreenKey] = NextScreen };
        if (ReopensStore) parameters[StoreKey] = null;
        if (History != null) parameters[HistoryKey] = History;
        return parameters;
    }

    public void GoOn()
    {
        LoadScreen();
        if (ReopensStore) PopupLoader.LoadInAppPurchasesPopup(StoreTabs.breeding);
    }

    private void LoadScreen()
    {
        if (History != null) UIManager.Instance.ReturnTo(History);
        // Back from the stable must not lead to the stable.
        else if (NextScreen == Screens.Screen_RaceHorses) UIUtils.ReturnToMainMenu();
        else UIManager.Instance.LoadScreen(NextScreen, new ScreenParams
        {
            [ScreenParamHelper.SCREEN_TRANSITION] = TransitionTypes.APPEAR,
            [ScreenParamHelper.FORCE_PREVIOUS_SCREEN] = NextScreen == Screens.Screen_ZAVORHome ? Screens.SCREEN_NONE : Screens.Screen_RaceHorses,
        });
    }
}
