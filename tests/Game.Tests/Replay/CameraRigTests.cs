/*
 * Attaches one camera component at a time to a bare rig and compares the rig's pose, or the
 * camera's state, after a known time. The constructor makes a new rig, target and camera for each
 * test case, as xUnit creates the class anew for it. Mover and AssertPose belong together: the
 * mover changes place, turn and field of view by the same amount, so one share describes the whole
 * pose. Components are added to the node first and driven with Pass afterwards.
 */
using System.Numerics;
using Klavern.Engine;

namespace Klavern.Tests;

public class CameraRigTests : InterfaceRun
{
    private readonly Node _rig, _target;
    private readonly Camera _camera;

    public CameraRigTests()
    {
        _rig = new Node("Rig");
        _target = new Node("Target") { Position = new Vector3(0, 0, 100) };
        _camera = _rig.AddComponent<Camera>();
    }

    /// <summary>Half a second into the second leg.</summary>
    [Theory]
    [InlineData(false, 1f)]
    [InlineData(true, 0.75f)]
    public void AMoverEndsInItsSecondPoseOrTurnsBack(bool yoyo, float share)
    {
        var mover = Mover();
        mover.YOYO = yoyo;
        _rig.AddComponent(mover);
        Pass(1);
        AssertPose(0.5f);
        Pass(1.5);
        // After 2.5 seconds the first leg of 2 is over. Without YOYO the rig rests at its end, a
        // share of 1; with it a quarter of the way back is done, which leaves 0.75.
        AssertPose(share);

        mover.StopAndKill();
        Pass(1);
        // The share is the same as before the extra second, so a mover that was turning back has
        // frozen where it was, and its camera is switched off.
        AssertPose(share);
        Assert.False(_camera.Enabled);
    }

    [Fact]
    public void ARaceCameraStartsItsMoveEachTimeItGoesLive()
    {
        var mover = Mover();
        // With the start on creation turned off, Activate is what sets the move going.
        mover.PlayOnCreate = false;
        var camera = new BkRaceCamera { MyCamera = _camera, AutoAddRenderTextureHelper = false };
        _rig.AddComponent(camera);
        _rig.AddComponent(mover);
        // Adding the race camera has put its node to sleep until it goes live.
        Assert.False(_rig.Active);
        // 1.5 of 2 seconds is 0.75 in both rounds. A move that carried on instead of starting over
        // would be finished in the second round and stand at 1.
        for (int cut = 0; cut < 2; cut++)
        {
            camera.Activate();
            Pass(1.5);
            AssertPose(0.75f);
        }
    }

    [Fact]
    public void AHandHeldRaceCameraPausesForANewTargetOnly()
    {
        var handHeld = _rig.AddComponent<HandHeldCam>();
        var camera = new BkRaceCamera { MyCamera = _camera, AutoAddRenderTextureHelper = false };
        _rig.AddComponent(camera);
        camera.SetTarget(_target, shouldSnap: false);
        Pass(0.6);
        Assert.False(handHeld.Enabled);
        // The same target again must not renew the pause. It began 0.6 seconds ago and has to be
        // over at 1.2; a renewed one would still hold the camera here.
        camera.SetTarget(_target, shouldSnap: false);
        Pass(0.6);
        Assert.True(handHeld.Enabled);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ASmoothFollowerJumpsToAFarTargetAndThenGlidesAfterIt(bool movesLate)
    {
        var follower = new CameraSmoothFollow { MoveCameraAfterFrame = movesLate };
        _rig.AddComponent(follower);
        follower.SetTarget(_target, snap: false);
        // The target is 100 away, far enough to jump at once although no snap was asked for. The
        // next move of 60 is near enough to glide.
        Assert.Equal(100, _rig.Position.Z);

        (_target.Position, _target.EulerAngles) = (new Vector3(0, 0, 160), new Vector3(0, 30, 0));
        Pass(1);
        // One second into the glide 20 of the 60 are left, while the turn has already arrived. The
        // place follows within the next second.
        Assert.Equal(140, _rig.Position.Z, 2.1);
        Assert.Equal(30, _rig.EulerAngles.Y, 0.01);
        Pass(1);
        Assert.Equal(160, _rig.Position.Z);
    }

    /// <summary>
    /// The first target stands at 100 and the second at 20, so midway is 60. Without a second the
    /// rig stands on the first, and without a first it stays at 0 even though there is a second.
    /// </summary>
    [Theory]
    [InlineData(TransformFollower.UpdateType.FIXED, true, true, 60)]
    [InlineData(TransformFollower.UpdateType.LATE, true, false, 100)]
    [InlineData(TransformFollower.UpdateType.DEFAULT, true, true, 60)]
    [InlineData(TransformFollower.UpdateType.DEFAULT, false, true, 0)]
    public void AFollowerStandsOnItsFirstTargetOrMidwayToTheSecond(TransformFollower.UpdateType clock, bool hasFirst, bool hasSecond, float z)
    {
        var follower = new TransformFollower { UpdateClock = clock };
        _rig.AddComponent(follower);
        follower.SetTargets(hasFirst ? _target : null, hasSecond ? new Node("Second") { Position = new Vector3(0, 0, 20) } : null);
        Pass(0.1);
        Assert.Equal(z, _rig.Position.Z);
    }

    [Fact]
    public void ABroadcastCameraTurnsToItsTargetAndSeesShadowsFromAfar()
    {
        _camera.Atmosphere = new Atmosphere();
        _rig.AddComponent<HandHeldCam>();
        var targeter = _rig.AddComponent<FieldOfViewTargeter>();
        var helper = _rig.AddComponent<BroadcastCameraHelper>();
        // As far to the side as ahead, so facing the target means a turn of 45 degrees.
        _target.Position = new Vector3(100, 0, 100);
        helper.Initialize(_target);
        helper.Hide();
        Assert.False(_camera.Enabled);
        helper.Show();
        Pass(5);
        Assert.Equal((true, 777f, _target), (_camera.Enabled, _camera.Atmosphere.ShadowDistance, targeter.Target));
        Assert.Equal(45, _rig.EulerAngles.Y, 1.0);
    }

    [Fact]
    public void AFollowCameraIsSwitchedFromAnotherNode()
    {
        // The component sits on the target and the camera on the rig, so Hide and Show have to
        // work through FollowCam and not through their own node.
        var follow = new FollowCamera { FollowCam = _camera };
        _target.AddComponent(follow);
        follow.Hide();
        Assert.False(_camera.Enabled);
        follow.Show();
        Assert.True(_camera.Enabled);
    }

    [Fact]
    public void ARenderTextureHelperWithoutACameraComplainsOnce()
    {
        _target.AddComponent<BkRenderTextureHelper>();
        // Half a second is many frames, and Single allows one log entry for them together.
        Pass(0.5);
        Assert.Contains("no camera object Target", Assert.Single(TakeLog()));
    }

    /// <summary>
    /// Linear easing makes the share equal to the time over 2 seconds. Each value moves 20 a
    /// second, so the tolerance of 2.1 in AssertPose forgives about a tenth of a second.
    /// </summary>
    private static CameraMover Mover() => new()
    {
        MOVE_TIME = 2, TRANSLATION_EASE = Ease.Linear, ROTATION_EASE = Ease.Linear, FirstFov = 20, SecondFov = 60,
        SecondPosition = new Vector3(40, 0, 0), SecondRotation = Angles.FromEuler(new Vector3(0, 40, 0)),
    };

    /// <summary>Place, turn and field of view all change by 40 from the first pose to the second.</summary>
    private void AssertPose(float share) =>
        Assert.All([_rig.LocalPosition.X, _rig.LocalEulerAngles.Y, _camera.FieldOfView - 20], value => Assert.Equal(40 * share, value, 2.1));
}
