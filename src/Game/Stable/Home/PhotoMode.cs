using System.Globalization;
using Klavern.Engine;

namespace Klavern;

/// <summary>The photo mode of the stable home: the pages make way for the barn, and the player turns the camera round the horse.</summary>
public sealed class PhotoMode : Component
{
    private const double PhotoModeSeconds = 0.5;
    private const float BelowTheScreen = -300;

    public CanvasGroup MainScreenGroup = null!;
    public BkUserCameraControl CameraControl = null!;
    /// <summary>Holds the two buttons below.</summary>
    public Node Buttons = null!;
    public Node CameraButtonIcon = null!;
    public Node CloseCameraViewButtonIcon = null!;

    /// <summary>What the presenter was pointing at when the pages made way.</summary>
    private UiRect? _pointedAt;

    /// <summary>What she was saying then. She says it again afterwards: some hints come only once.</summary>
    private ScreenParams? _speech;

    public void OnHorseTapped()
    {
        if (!TutorialManager.IsMyTutorialDone()) return;
        // Its buttons wait until no popup shows, and a hint closes only with what it speaks of. What waited behind it comes first.
        _speech = PopupLoader.KillTutorialPopup();
        if (PopupLoader.AnyPopupsShown) return;
        ShowPages(false);
        LimitCamera(User.CurrentHorse!);
        Barn3DHelper.Instance?.BarnCamera.FramePhoto(true);
        Raise(CameraButtonIcon, delay: 0.3);
        Raise(CloseCameraViewButtonIcon, delay: 0.6);
        CameraControl.Node.SetActive(true);
        CameraControl.Activate();
    }

    public void OnCloseCameraViewButtonTapped()
    {
        CameraControl.Deactivate();
        CameraControl.Node.SetActive(false);
        Lower(CameraButtonIcon);
        Lower(CloseCameraViewButtonIcon);
        ShowPages(true);
        TakeCameraBack();
        if (_speech != null) PopupLoader.LoadPopup(Popups.PopupTutorial, _speech);
    }

    public void OnCameraButtonTapped()
    {
        Logger.Info("Screenshot!");
        UIManager.Instance.TakeScreenshot();
    }

    /// <summary>How far the player may swing the barn's camera without looking through a wall.</summary>
    public void LimitCamera(Horse horse)
    {
        if (Barn3DHelper.Instance is not { } barn) return;
        var (min, max) = barn.GetLocationForHorse(horse).CameraHeadings;
        Logger.Info(string.Create(CultureInfo.InvariantCulture, $"Clamping to {min},{max}"));
        CameraControl.Initialize(barn.BarnCamera.ParentContainer, barn.BarnCamera.MyCamera, shouldClamp: true, min, max, shouldActivate: false);
    }

    /// <summary>The buttons make way for popups, first of all for the card that is photographed.</summary>
    protected override void OnFrame() => Buttons.SetActive(!PopupLoader.AnyPopupsShown);

    /// <summary>A link from outside can lead away in the middle of it.</summary>
    protected override void OnDestroyed()
    {
        if (!MainScreenGroup.Usable) TakeCameraBack();
    }

    /// <summary>Turns the camera back to where the card needs the horse.</summary>
    private static void TakeCameraBack()
    {
        if (Barn3DHelper.Instance is not { } barn) return;
        barn.BarnCamera.FramePhoto(false);
        if (User.CurrentHorse is { } horse) barn.BarnCamera.LookAtLocation(barn.GetLocationForHorse(horse));
    }

    private void ShowPages(bool show)
    {
        ShowPointer(show);
        UIManager.Instance.SetHudVisibility(show);
        UIManager.Instance.MovePanelAway(!show, PhotoModeSeconds);
        MainScreenGroup.Node.KillTweens();
        MainScreenGroup.AlphaTo(show ? 1 : 0, PhotoModeSeconds);
        (MainScreenGroup.Usable, MainScreenGroup.LetsTouchesThrough) = (show, !show);
    }

    /// <summary>The frame round a control goes and comes with the pages.</summary>
    private void ShowPointer(bool show)
    {
        var pointer = UIManager.Instance.TutorialLock;
        if (show)
        {
            if (_pointedAt is { Node.IsAlive: true } target) pointer.Lock(target, showBouncyArrows: true);
            return;
        }
        _pointedAt = pointer.Target;
        pointer.Unlock();
    }

    private static void Raise(Node button, double delay)
    {
        button.KillTweens();
        button.SetActive(true);
        button.GetComponent<Button>()!.Usable = true;
        BkUtils.SetLocalPosY(button, BelowTheScreen);
        button.MoveYTo(0, PhotoModeSeconds).After(delay);
    }

    private static void Lower(Node button)
    {
        button.KillTweens();
        button.GetComponent<Button>()!.Usable = false;
        button.MoveYTo(BelowTheScreen, PhotoModeSeconds).OnEnd(() => button.SetActive(false));
    }
}
