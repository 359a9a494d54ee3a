using Klavern.Engine;

namespace Klavern;

/// <summary>Screenshots of the game, for the player to keep.</summary>
public sealed partial class UIManager
{
    private const int FramesUntilPopupShows = 4;

    /// <summary>The wait until the card's portrait shows: a still one is drawn twice a second.</summary>
    private const double SecondsUntilPortraitShows = 0.6;

    /// <summary>Takes a screenshot of the current horse's card.</summary>
    public void TakeScreenshot() => StartRoutine(Photograph());

    private static IEnumerator<Wait?> Photograph()
    {
        var horse = User.CurrentHorse!;
        PopupShare.Open(horse);
        var coat = TextureManager.Instance.PaintingOf(horse);
        yield return Wait.Until(() => coat.IsCompleted);
        yield return Wait.Seconds(SecondsUntilPortraitShows);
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
