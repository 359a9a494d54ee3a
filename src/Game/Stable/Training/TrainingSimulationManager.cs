using Klavern.Engine;

namespace Klavern;

/// <summary>Leads from a training that the server has accepted, over its result, to the feeding.</summary>
public sealed class TrainingSimulationManager : Component
{
    private const float ClosingFade = 0.5f;

    public static TrainingSimulationManager Instance { get; private set; } = null!;

    protected override void OnCreate() => Instance = this;

    /// <param name="horse">As it was before the training.</param>
    public void Initialize(Horse horse, TrainingConfig config)
    {
        if (PlayerSettings.IsOn(PlayerSettings.SkipTraining))
        {
            CameraFlash.PlayFlash();
            AudioManager.Instance?.PlayDingNeigh();
            FinishTraining();
            return;
        }
        UIManager.Instance.SetHudVisibility(false);
        TrainingInProgressScreen.Open(horse, config);
    }

    public void FinishTraining()
    {
        UIManager.Instance.EnableInputLockScreenAndOverlay(true);
        BkCameraFade.DoFadeOut(ClosingFade, () =>
        {
            AudioManager.Instance?.PlayBackgroundMusic();
            UIManager.Instance.SetHudVisibility(true);
            UIManager.Instance.EnableInputLockScreenAndOverlay(false);
            BkCameraFade.DoFadeIn(ClosingFade, aboveUI: true);
            FeedingScreen.Open();
        }, aboveUI: true);
    }
}
