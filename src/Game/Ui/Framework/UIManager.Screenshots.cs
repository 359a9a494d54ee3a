using Klavern.Engine;

namespace Klavern;

/// <summary>Photographs of the game, for the player to keep.</summary>
public sealed partial class UIManager
{
    private const int FramesUntilPopupShows = 4;

    /// <summary>With the card of the current horse on it, where this release has one.</summary>
    public void TakeScreenshot() => StartRoutine(Photograph());

    private static IEnumerator<Wait?> Photograph()
    {
        if (PopupLoader.HasPopup(Popups.Popup_Share))
        {
            PopupLoader.LoadPopup(Popups.Popup_Share, new ScreenParams
            {
                [ScreenParamHelper.POPUP_TRANSITION_OPEN] = PopupTransitionTypes.APPEAR,
                ["horse"] = User.CurrentHorse,
            });
        }
        for (int i = 0; i < FramesUntilPopupShows; i++) yield return Wait.EndOfFrame;
        var picture = GameWindow.TakePicture();
        yield return Wait.EndOfFrame;
        AudioManager.Instance?.PlayCameraFlash();
        CameraFlash.PlayFlash(() =>
        {
            BkNativeUtils.ShareMedia("", picture);
            picture.Dispose();
        });
    }
}
