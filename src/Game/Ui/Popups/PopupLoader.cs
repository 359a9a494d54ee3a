using Klavern.Engine;

namespace Klavern;

/// <summary>
/// Opens and closes popups. Of the normal ones only the newest shows; immediate ones lie above the loading
/// screen; overlays close themselves. The scrim follows.
/// </summary>
public static partial class PopupLoader
{
    private const string Folder = "Prefabs/UIPopups/";
    internal const float DefaultScrimAlpha = 0.54f;
    private const double PanelSeconds = 0.4;

    /// <summary>Raised with the popup and the screen below it.</summary>
    public static BkEvent<Popups, Screens> OnPopupLoad = new();

    private static readonly List<Node> ImmediateQueue = [];
    private static readonly List<Node> NormalQueue = [];
    private static readonly List<Node> OverlayQueue = [];

    public static bool AnyPopupsShown => NormalQueue.Count > 0 || ImmediateQueue.Count > 0;

    /// <inheritdoc cref="AnyPopupsShown"/>
    public static bool IsPopupLoaded => AnyPopupsShown;

    /// <summary>
    /// Whether something is to follow once a popup is closed: sweeping it away would leave the player where nothing leads on. Nobody waits for one without a
    /// scrim, since all goes on beside it.
    /// </summary>
    internal static bool IsCloseAwaited => NormalQueue.Exists(static popup =>
        popup.GetComponent<UIPopupBase>() is { IsAlive: true, OnCloseCallback: not null } view && view.GetScreenParam(ScreenParamHelper.USE_SCRIM, true));

    /// <summary>The popup on top, which the back key closes.</summary>
    internal static UIPopupBase? TopmostShown =>
        (ImmediateQueue.LastOrDefault() ?? NormalQueue.LastOrDefault())?.GetComponent<UIPopupBase>();

    public static void LoadPopup(Popups popup, ScreenParams? parameters = null, bool immediate = false)
    {
        OnPopupLoad.Raise(popup, UIManager.Instance.CurrentScreen);
        Load(Folder + popup, popup, parameters, immediate);
    }

    /// <summary>Opens a popup that is not listed in <see cref="Popups"/>; it counts as a generic one.</summary>
    public static void LoadUnlistedPopup(string layout, ScreenParams parameters) => Load(layout, Popups.PopupGeneric, parameters, immediate: false);

    private static void Load(string layout, Popups popup, ScreenParams? parameters, bool immediate)
    {
        foreach (var shown in NormalQueue) shown.SetActive(false);

        bool isNetwork = parameters != null && parameters.Has(ScreenParamHelper.NETWORK);
        if (isNetwork) ImmediateQueue.FindLast(IsFailure)?.SetActive(false);
        bool isImmediate = immediate || isNetwork;
        var manager = UIManager.Instance;
        var layer = isNetwork ? manager.LayerNetworkFeedback : immediate ? manager.LayerPopupImmediate : manager.LayerPopup;
        var node = Layouts.Instantiate(layout, layer);
        GameWindow.KeepPicture();
        node.SetActive(true);
        (isImmediate ? ImmediateQueue : NormalQueue).Add(node);

        var view = node.GetComponent<UIPopupBase>();
        if (view == null) EngineLog.Error(popup + " doesn't inherit from UIPopupBase. It needs to.");
        else
        {
            (view.Popup, view.Layout, view.IsImmediate) = (popup, layout, isImmediate);
            Open(view, parameters);
        }
        CheckForPopupScrim(view);
    }

    /// <summary>Opens the popup on top anew, with the same parameters, after its files were edited.</summary>
    internal static void BuildAgain()
    {
        if (NormalQueue.LastOrDefault()?.GetComponent<UIPopupBase>() is not { } popup) return;
        NormalQueue.Remove(popup.Node);
        popup.Node.Destroy();
        Load(popup.Layout, popup.Popup, popup.GetScreenParams(), immediate: false);
    }

    /// <summary>Opens a popup among the overlays; it hides no other and leaves the scrim alone.</summary>
    public static void LoadOverlay(Popups popup, ScreenParams? parameters = null)
    {
        var layer = UIManager.Instance.LayerOverlay;
        if (parameters != null && parameters.Has(ScreenParamHelper.DELETE_OTHERS)) BkUtils.DeleteChildren(layer);
        var older = BkUtils.GetChildren(layer);
        var node = Layouts.Instantiate(Folder + popup, layer);
        GameWindow.KeepPicture();
        OverlayQueue.Add(node);
        if (node.GetComponent<UIPopupBase>() is not { } view) return;

        if (parameters != null && parameters.Has(ScreenParamHelper.DELETE_SAME))
            foreach (var other in older)
                if (other.GetComponent<UIPopupBase>()?.GetType() == view.GetType()) other.Destroy();
        view.Popup = popup;
        Open(view, parameters);
    }

    /// <summary>Closes the newest normal popup, or all immediate ones together except the failures, which wait for their answer.</summary>
    public static void CloseCurrentPopup(bool immediate)
    {
        if (immediate)
        {
            foreach (var popup in ImmediateQueue.Where(popup => !IsFailure(popup))) popup.Destroy();
            ImmediateQueue.RemoveAll(static popup => !popup.IsAlive);
        }
        else if (NormalQueue.Count > 0) Leave(NormalQueue[^1]);
        ShowNewest();
    }

    /// <summary>Closes a popup, wherever it is in its queue.</summary>
    public static void Close(UIPopupBase popup)
    {
        if (IsFailure(popup.Node))
        {
            ImmediateQueue.Remove(popup.Node);
            popup.Node.Destroy();
            ShowNewest();
            return;
        }
        if (popup.IsImmediate)
        {
            CloseCurrentPopup(immediate: true);
            return;
        }
        if (NormalQueue.Contains(popup.Node) || OverlayQueue.Remove(popup.Node)) Leave(popup.Node);
        else if (popup.Node.Parent == UIManager.Instance.LayerIAPConfirmation) popup.Node.Destroy();
        ShowNewest();
    }

    public static void CloseAllPopups()
    {
        foreach (var popup in NormalQueue) popup.Destroy();
        NormalQueue.Clear();
        CheckForPopupScrim(null);
        UIManager.Instance.EnableInputLockPopups(false);
    }

    public static void CloseAllOverlayPopups()
    {
        foreach (var popup in OverlayQueue) popup.Destroy();
        OverlayQueue.Clear();
    }

    /// <summary>Takes the tutorial's speech away at once, when it is the newest popup.</summary>
    /// <returns>Its parameters, with which it can be said again.</returns>
    public static ScreenParams? KillTutorialPopup()
    {
        if (NormalQueue.LastOrDefault()?.GetComponent<UIPopupBase>() is not { Popup: Popups.PopupTutorial } speech) return null;
        NormalQueue.Remove(speech.Node);
        speech.Node.Destroy();
        ShowNewest();
        return speech.GetScreenParams();
    }

    public static void CheckForPopupScrim(UIPopupBase? popup)
    {
        UIManager.Instance.Scrim.Beside = popup is { MustBeAnswered: true } ? Beside.Dim : Beside.Shade;
        if (popup != null && popup.HasScreenParam(ScreenParamHelper.NETWORK)) SetScrim(true, DefaultScrimAlpha);
        else if (popup != null && popup.HasScreenParam(ScreenParamHelper.USE_SCRIM))
            SetScrim(popup.GetScreenParam<bool>(ScreenParamHelper.USE_SCRIM), popup.GetScreenParam(ScreenParamHelper.SCRIM_ALPHA, DefaultScrimAlpha));
        else SetScrim(NormalQueue.Count > 0, DefaultScrimAlpha);
        UIManager.Instance.MovePanel(PanelSeconds);
    }

    private static void Open(UIPopupBase view, ScreenParams? parameters)
    {
        UIManager.Instance.Doobers?.PutAway();
        if (parameters != null)
        {
            view.PassScreenParams(parameters);
            view.TransitionOpen = parameters.Get(ScreenParamHelper.POPUP_TRANSITION_OPEN, view.TransitionOpen);
            view.TransitionClose = parameters.Get(ScreenParamHelper.POPUP_TRANSITION_CLOSE, view.TransitionClose);
        }
        TransitionUtils.TransitionPopup(view, view.TransitionOpen);
    }

    private static void Leave(Node popup)
    {
        NormalQueue.Remove(popup);
        if (popup.GetComponent<UIPopupBase>() is { } view) TransitionUtils.TransitionPopup(view, view.TransitionClose);
        else popup.Destroy();
    }

    /// <summary>Whether a popup tells of a failed request. Each of those has one of its own; they show one after the other.</summary>
    private static bool IsFailure(Node popup) => popup.GetComponent<UIPopupBase>()?.HasScreenParam(ScreenParamHelper.NETWORK) == true;

    private static void ShowNewest()
    {
        NormalQueue.RemoveAll(static popup => !popup.IsAlive);
        var newest = ImmediateQueue.FindLast(IsFailure) ?? NormalQueue.LastOrDefault();
        newest?.SetActive(true);
        CheckForPopupScrim(newest?.GetComponent<UIPopupBase>());
    }

    private static void SetScrim(bool isOn, float alpha)
    {
        var scrim = UIManager.Instance.Scrim;
        scrim.Node.SetActive(isOn);
        BkUtils.SetAlpha(scrim, alpha);
    }
}
