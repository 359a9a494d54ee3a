using System.Numerics;
using Klavern.Engine;

namespace Klavern;

/// <summary>The photo finish: when the first two come to the post together, the last strides are shown close and in slow motion.</summary>
public sealed partial class BkRaceCameraDirector
{
    private const float CloseFinish = 4, PhotoSeconds = 2;
    private static readonly (float From, float To) PhotoFieldOfView = (12, 8), PhotoTimeScale = (0.3f, 0.05f);

    /// <summary>
    /// The trip-wire that starts the photo finish, as far before the post as the layout says. Armed on the way home only: a long race passes it a lap earlier,
    /// too.
    /// </summary>
    public TrackCameraTripwire? PhotoFinishWire;

    /// <summary>Where the camera aims during the photo finish, seen from the leader.</summary>
    public Vector3 PhotoFinishAim;

    private bool _canPhotoFinish = true;
    private Tween? _slowMotion;

    private static RaceSimulator? Simulator => RacetrackManager.Instance.Simulator;

    /// <summary>How far the leader is ahead of the second. A runner on its own has no close finish.</summary>
    private float Lead()
    {
        if (SortHorses() is not [var first, var second, ..]) return float.PositiveInfinity;
        float lead = first.Distance - second.Distance;
        Logger.Info(FormattableString.Invariant($"Horse distance diff = {lead}"));
        return lead;
    }

    private bool DeservesPhotoFinish(float lead) =>
        lead < CloseFinish && _isInHomeStretch && _canPhotoFinish && FrontEndRaceSimInterface.Instance is not { IsRunning: true };

    private void ShowPhotoFinish(Node runner)
    {
        _canPhotoFinish = false;
        _homeStretchTargeter?.Cancel();
        SetCameraTarget(runner, knownIndex: -1, shouldSnap: false);
        Simulator!.SetPlaybackSpeed(1);
        AudioManager.Instance?.PlayZoomWhoosh();
        var camera = RaceCamAtLocation(CurrentLocation);
        camera.CloseIn(PhotoFinishAim);
        Show(0);
        _slowMotion = BkUtils.TweenNumber(0, 1, PhotoSeconds, Show, isUnscaled: true, onComplete: () =>
        {
            _slowMotion = null;
            SetTimeScaleUnlessPaused(1);
            camera.PullBack();
            HandleTripwireTriggered(RaceCameraLocation.FINISH_LINE_TELE, runner);
            // The horse that led into the picture need not have won it.
            FinalStretchTargeter();
        });

        void Show(double share)
        {
            camera.ForceZoom(float.Lerp(PhotoFieldOfView.From, PhotoFieldOfView.To, (float)share));
            SetTimeScaleUnlessPaused(float.Lerp(PhotoTimeScale.From, PhotoTimeScale.To, (float)share));
        }
    }

    private void BreakOffPhotoFinish()
    {
        if (_slowMotion == null) return;
        _slowMotion.Kill();
        BkUtils.SetTimeScale(1);
    }

    private static void SetTimeScaleUnlessPaused(double scale)
    {
        if (Simulator?.PlaybackSpeed > 0) BkUtils.SetTimeScale(scale);
    }
}
