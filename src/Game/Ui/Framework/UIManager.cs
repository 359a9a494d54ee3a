using System.Numerics;
using Klavern.Engine;

namespace Klavern;

/// <summary>
/// The screen manager and root of the interface: its stacked layers, the one screen that shows, the way back, and the locks that
/// block touches while something is on its way.
/// </summary>
public sealed partial class UIManager : BkSingleton<UIManager>
{
    private static readonly Vector2 NotchedScreen = new(1125, 2436);
    private static readonly (float Top, float Bottom) NotchInsets = (48, 68);

    /// <summary>Raised with the screen being loaded and the one before it.</summary>
    public static BkEvent<Screens, Screens> OnScreenLoad = new();
    /// <summary>Raised when a view starts or was filled anew, with the screen history.</summary>
    public static BkEvent<UIScreenBase, List<Screens>> OnScreenRefresh = new();
    public static BkEvent OnAndroidBack = new();
    public static BkEvent<bool> SetAdvanceButtonVisibility = new();

    public Node LayerBackground = null!;
    public Node LayerScreen = null!;
    public Node LayerOverlay = null!;
    public Node LayerPopup = null!;
    public Node LayerLoading = null!;
    public Node LayerPopupImmediate = null!;
    public Node LayerDoobers = null!;
    public Node LayerToaster = null!;
    public Node LayerTutorialLock = null!;
    public Node LayerNetworkFeedback = null!;
    public Node LayerIAPConfirmation = null!;

    public Node InputLockScreenAndOverlay = null!;
    public Node InputLockPopups = null!;
    public Graphic Scrim = null!;
    public NetworkFeedbackScreen NetworkFeedback = null!;
    public RawImage GameRenderTexture = null!;
    public CanvasGroup StaticBackground = null!;
    public UiRect SafeArea = null!;

    /// <summary>A gradient that shades the top of the 3D picture where the safe area ends below a notch.</summary>
    public Node iphoneXUpperGradient = null!;

    private readonly List<Component> _viewsWithoutBackKey = [];
    private bool _backKeyWasTaken, _backKeyWaits;
    private Node? _tapCursor;
    private float? _debugCanvasWidth;

    public ToasterScreen Toaster { get; private set; } = null!;
    public LoadingScreenScript LoadingScreen { get; private set; } = null!;
    public TutorialLockScreen TutorialLock { get; private set; } = null!;

    /// <summary>Whether the back key works: not while a view is open that must not be left.</summary>
    public bool AllowsAndroidBack => !_viewsWithoutBackKey.Exists(static view => view.IsAlive);

    public float GetCanvasWidth() => _debugCanvasWidth ?? SafeArea.Width;
    public float GetCanvasHeight() => SafeArea.Height;

    /// <summary>Sets the canvas's width to that of the root, in canvas units or in pixels, to try out transitions.</summary>
    public void DebugUpdateCanvasWidth(bool useScaling) => _debugCanvasWidth = Rect.Width * (useScaling ? Canvas.Scale : 1);

    protected override void OnCreate()
    {
        Node.KeepAcrossScenes();
        Node.AddComponent<ReloadKey>();
        ReloadKey.OnReloaded += BuildAgain;
        EnableInputLockScreenAndOverlay(false);
        EnableInputLockPopups(false);
        LoadScreenWithoutWayBack(Screens.Screen_Splash);
        Toaster = Layouts.Instantiate<ToasterScreen>("Prefabs/UIScreens/ToasterScreen", LayerToaster);
        BkUtils.ResetToZero(Toaster.Node, resetScale: true);
        BkUtils.StretchToMax(Toaster.Rect);
    }

    protected override void OnFirstFrame()
    {
        if (Canvas.Pixels == NotchedScreen) Canvas.SafeInsets = NotchInsets;
        FitToCanvas();
        Canvas.Resized += FitToCanvas;
    }

    protected override void OnSingletonDestroy() => Canvas.Resized -= FitToCanvas;

    private void FitToCanvas()
    {
        iphoneXUpperGradient.SetActive(Canvas.SafeInsets.Top > 0);
        FitEngineTexture();
    }

    public override void Init()
    {
        base.Init();
        Focus.DefaultButton = () => (LayerIAPConfirmation.GetComponentInChildren<UIPopupBase>() ?? PopupLoader.TopmostShown)?.DefaultButton;
        User.Wallet.OnPurchaseAttemptFailed += OnPurchaseAttemptFailed;
        LoadingScreen = Layouts.Instantiate<LoadingScreenScript>("Prefabs/UIScreens/" + Screens.Screen_Loading, LayerLoading);
        TutorialLock = Layouts.Instantiate<TutorialLockScreen>("Prefabs/UIScreens/Screen_TutorialLock", LayerTutorialLock);
    }

    protected override void OnFrame()
    {
        if (!Keys.Back && !_backKeyWaits) return;
        // A press while a popup still opens is meant for it.
        _backKeyWaits = InputLockPopups.Active && PopupLoader.TopmostShown != null;
        if (_backKeyWaits || Dismissable.DismissOne() || !AllowsAndroidBack || IsInputLocked || PublisherSdk.SystemLayer.HasView) return;
        _backKeyWasTaken = false;
        OnAndroidBack.Raise();
    }

    /// <summary>Claims a press of the back key. True for the first caller only: what closes in answer to it must not uncover the next thing to close.</summary>
    internal bool TakeBackKey()
    {
        if (_backKeyWasTaken) return false;
        return _backKeyWasTaken = true;
    }

    /// <summary>Switches the back key off for as long as the view lives. However that ends, the key works again.</summary>
    public void ForbidBackKeyIn(Component view)
    {
        _viewsWithoutBackKey.RemoveAll(static earlier => !earlier.IsAlive);
        _viewsWithoutBackKey.Add(view);
    }

    internal bool IsInputLocked => InputLockScreenAndOverlay.Active || InputLockPopups.Active || NetworkFeedback.IsLocked;

    /// <summary>Locks the screen for touches, or unlocks it. Calls are not counted: the last one wins.</summary>
    public void EnableInputLockScreenAndOverlay(bool on) => InputLockScreenAndOverlay.SetActive(on);

    /// <inheritdoc cref="EnableInputLockScreenAndOverlay"/>
    public void EnableInputLockPopups(bool on) => InputLockPopups.SetActive(on);

    public void SetScreenLayerActive(bool active) => LayerScreen.SetActive(active);
    public void SetNetworkInputLock(bool on, LocalizationKey? message = null, bool showImmediate = false) =>
        NetworkFeedback.SetNetworkInputLock(on, message, showImmediate);
    public void SetNoWifiIndicator(bool on) => NetworkFeedback.SetNoWifiIndicator(on);
    public void ShowLoadingScreen() => LoadingScreen.ShowLoadingScreen();
    public void HideLoadingScreen() => LoadingScreen.HideLoadingScreen();

    /// <summary>Highlights a control to show the player where to tap.</summary>
    public void LockRectTransform(UiRect? target, bool showArrows) => TutorialLock.Lock(target, showArrows);
    public void ClearTutorialLocks() => TutorialLock.Unlock();

    /// <summary>Shows a toast, unless the tutorial runs: that has the player's attention.</summary>
    public void ShowToaster(ToasterMessage message)
    {
        if (TutorialManager.IsMyTutorialDone()) Toaster.NewToast(message);
    }

    public void RegisterTapCursor(Node cursor) => _tapCursor = cursor;
    public Vector3 GetTapCursorPosition() => _tapCursor is { IsAlive: true } ? _tapCursor.Position : Vector3.Zero;

    /// <summary>Makes a view without a parent or parameters; the caller places it.</summary>
    public Node InstantiateScreenObject(string name) => Layouts.Instantiate("Prefabs/UIScreens/" + name);
}
