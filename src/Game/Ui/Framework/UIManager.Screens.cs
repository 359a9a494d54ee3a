using Klavern.Engine;

namespace Klavern;

/// <summary>Loading screens, and the screen history for going back.</summary>
public sealed partial class UIManager
{
    private const double BackgroundFadeSeconds = 0.75, PanelReturnSeconds = 0.25;

    private readonly List<ScreenData> _screenHistory = [];
    private Node? _screen;
    private Tween? _backgroundFade;
    private float _backgroundAlpha = 1;

    /// <summary>Whether the player has closed the online home's featured race; until the next start.</summary>
    public static bool HideFeaturedRaces { get; set; }

    public Screens CurrentScreen { get; private set; }

    /// <summary>The way to the current screen, for <see cref="ReturnTo"/>.</summary>
    public IReadOnlyList<ScreenData> ScreenHistory => [.. _screenHistory];

    public List<Screens> RawScreenHistory => [.. _screenHistory.Select(entry => entry.Key)];

    public void LoadScreen(Screens screen, Screens previousScreen) =>
        LoadScreen(screen, new ScreenParams { [ScreenParamHelper.FORCE_PREVIOUS_SCREEN] = previousScreen });

    public void LoadScreen(Screens screen, ScreenParams? parameters = null)
    {
        OnScreenLoad.Raise(screen, CurrentScreen);
        Remember(screen, parameters);
        ShowScreen(screen, parameters);
    }

    /// <summary>The screen appears at once, and no way leads back from it.</summary>
    public void LoadScreenWithoutWayBack(Screens screen, ScreenParams? parameters = null)
    {
        parameters ??= [];
        parameters[ScreenParamHelper.FORCE_PREVIOUS_SCREEN] = Screens.SCREEN_NONE;
        parameters[ScreenParamHelper.SCREEN_TRANSITION] = TransitionTypes.APPEAR;
        LoadScreen(screen, parameters);
    }

    /// <summary>Rewrites the way back as if the current screen had been opened from the previous one.</summary>
    public void ForcePreviousScreen(Screens previousScreen, Screens currentScreen) =>
        Remember(currentScreen, new ScreenParams { [ScreenParamHelper.FORCE_PREVIOUS_SCREEN] = previousScreen });

    public void ClearScreenHistory() => _screenHistory.Clear();

    /// <summary>Raises the refresh event for a screen that has filled its content anew.</summary>
    public void RaiseScreenRefreshAsLoad(UIScreenBase view) => OnScreenRefresh.Raise(view, RawScreenHistory);

    public void OnBackButtonClicked()
    {
        if (_screenHistory.Count < 2 || _screen?.GetComponent<UIScreenBase>()?.GoBackWithin() == true) return;
        if (_screenHistory[^2].Key != Screens.SCREEN_NONE) ReturnTo([.. _screenHistory.SkipLast(1)]);
    }

    /// <summary>Goes back to the last screen of an earlier history, with the parameters with which it was opened.</summary>
    public void ReturnTo(IReadOnlyList<ScreenData> history)
    {
        var last = history[^1];
        switch (last.Key)
        {
            case Screens.Screen_RaceHorses:
                UIUtils.ReturnToMainMenu();
                return;
            case Screens.Screen_OnlineHome:
                UIUtils.ReturnToOnlineHome();
                return;
            case Screens.Screen_ZAVORHome:
                LoadScreenWithoutWayBack(Screens.Screen_ZAVORHome);
                return;
            default:
                // The entry stays as it was made: its keys for the history belong to the way forward.
                _screenHistory.Clear();
                _screenHistory.AddRange(history);
                OnScreenLoad.Raise(last.Key, CurrentScreen);
                ShowScreen(last.Key, last.Params);
                return;
        }
    }

    /// <summary>Opens the present screen and popup anew, with the same parameters, after files or code were edited.</summary>
    private void BuildAgain()
    {
        BkLoc.LoadLanguageAssets(BkLoc.CurLanguage);
        PopupLoader.BuildAgain();
        if (_screen?.GetComponent<UIScreenBase>() is { } view) ShowScreen(CurrentScreen, view.GetScreenParams());
    }

    private void Remember(Screens screen, ScreenParams? parameters)
    {
        if (parameters != null && parameters.Has(ScreenParamHelper.FORCE_PREVIOUS_SCREEN))
        {
            var previous = parameters.Get<Screens>(ScreenParamHelper.FORCE_PREVIOUS_SCREEN);
            _screenHistory.Clear();
            _screenHistory.Add(new ScreenData(previous, parameters));
        }
        else if (parameters != null && parameters.Has(ScreenParamHelper.KEEP_HISTORY)) return;
        _screenHistory.Add(new ScreenData(screen, parameters));
    }

    private void ShowScreen(Screens screen, ScreenParams? parameters)
    {
        _screen?.Destroy();
        _screen = Layouts.Instantiate("Prefabs/UIScreens/" + screen, LayerScreen);
        GameWindow.KeepPicture();
        _screen.SetActive(true);
        CurrentScreen = screen;
        if (_screen.GetComponent<UIScreenBase>() is not { } view)
        {
            EngineLog.Error("No UIScreenBase on " + screen);
            return;
        }

        view.Screen = screen;
        view.PassScreenParams(parameters);
        bool showsWorld = parameters != null &&
            (parameters.Has(ScreenParamHelper.HIDE_STATIC_BACKGROUND) || screen is Screens.Screen_RaceHorses or Screens.Screen_ZAVORHome);
        FadeBackgroundTo(showsWorld ? 0 : 1);
        MovePanelAway(false, PanelReturnSeconds);
        TransitionUtils.TransitionScreen(view, view.GetScreenParam(ScreenParamHelper.SCREEN_TRANSITION, TransitionTypes.BRING_IN_FROM_RIGHT));
    }

    /// <summary>Fades the screens' background, until the next screen sets its own.</summary>
    public void FadeBackgroundTo(float alpha, double seconds = BackgroundFadeSeconds)
    {
        if (_backgroundAlpha == alpha) return;
        _backgroundAlpha = alpha;
        _backgroundFade?.Kill();
        _backgroundFade = StaticBackground.AlphaTo(alpha, seconds);
    }
}
