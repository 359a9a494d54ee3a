using System.Numerics;
using Klavern.Engine;

namespace Klavern;

/// <summary>
/// The birth, in the meadow: the camera backs away before the trotting foal until it stands between its parents, and confetti
/// falls, the more the better its grade.
/// </summary>
public sealed class FoalIsBornPresentation : Component
{
    private const double WalkSeconds = 2.75, TurnSeconds = 0.9, CardSeconds = 0.9;

    /// <summary>The picture stays close on the foal until the camera has passed the parents: nearer, their heads would be cut off.</summary>
    private const double CloseSeconds = 1.25, WideningSeconds = 0.5;

    private const float FoalStart = 6, CameraStart = 2;
    private const int ConfettiPerLetter = 30, SparksPerBurst = 10;

    private static readonly Color Yellow = new(1, 0.92f, 0.016f);

    public Camera PresentationCamera = null!;
    public ParticleSystem ConfettiParticles = null!;
    public ParticleSystem BurstPlacerParticles = null!;
    public ParticleSystem BurstParticles = null!;
    public Node FoalContainer = null!;
    public Node ParentOneContainer = null!;
    public Node ParentTwoContainer = null!;

    /// <summary>The foal's heading after its last strides: seen from the front, it would hide its coat.</summary>
    public float FoalHeading;

    /// <summary>How far the picture rises and shrinks after the arrival, to make room for the foal's card.</summary>
    public float RiseForCard, ZoomForCard = 1;

    /// <summary>
    /// The camera's frames beside the panel of a wide window: the foal alone, while its parents pass the camera; all three; and closer, beside the card.
    /// </summary>
    public CameraFrame FoalFrame, FamilyFrame, PortraitFrame;

    /// <summary>Makes the scene beside the barn, whose meadow it uses.</summary>
    public static FoalIsBornPresentation Create()
    {
        var scene = Layouts.Instantiate(nameof(FoalIsBornPresentation), Barn3DHelper.Instance?.Barn?.Parent);
        (scene.LocalPosition, scene.LocalEulerAngles) = (BarnPlan.Birth.Place, new Vector3(0, BarnPlan.Birth.Heading, 0));
        return scene.GetComponent<FoalIsBornPresentation>()!;
    }

    public void AssignHorses(Horse foal, Horse userParent, Horse breedingParent)
    {
        InitializeParticles(foal.LetterGrade);
        PresentationCamera.Atmosphere = MorningLight();
        var actor = Place(foal, FoalContainer);
        actor.DoTrot();
        Place(userParent, ParentOneContainer).DoIdle((int)HorseIdleIndex.LookSideToSide);
        Place(breedingParent, ParentTwoContainer).DoIdle((int)HorseIdleIndex.PawAndHeadShake);

        BkUtils.SetLocalPosZ(FoalContainer, FoalStart);
        BkUtils.SetLocalPosZ(PresentationCamera.Node, CameraStart);
        PresentationCamera.Frame = FoalFrame;
        Tweens.Start(this, WideningSeconds, () => share => PresentationCamera.Frame = CameraFrame.Lerp(FoalFrame, FamilyFrame, share))
            .After(CloseSeconds).Ease(Ease.InOutSine);
        UIManager.Instance.MovePanelAway(true, seconds: 0);
        WalkTo(PresentationCamera.Node, CameraStart - FoalStart);
        WalkTo(FoalContainer, 0).OnEnd(() => Celebrate(actor));
        FoalContainer.RotateTo(new Vector3(0, FoalHeading, 0), TurnSeconds).After(WalkSeconds - TurnSeconds).Ease(Ease.InOutSine);
    }

    public void Cleanup()
    {
        Node.Destroy();
        if (Barn3DHelper.Instance is not { } barn) return;
        barn.SetCameraActive(true);
        // Switched off, the camera has not heard which spot was selected.
        if (User.CurrentHorse is { } horse) barn.BarnCamera.LookAtLocation(barn.GetLocationForHorse(horse));
    }

    private static HorseActor Place(Horse horse, Node container)
    {
        var actor = PreviewManager.PrepareModel(horse);
        actor.Node.SetParent(container);
        BkUtils.ResetToZero(actor.Node, resetScale: true);
        actor.SetJockeyVisibility(false, showRacingMask: false);
        ContactShadow.AddTo(actor.Node, ContactShadow.OnGround);
        BkUtils.ChangeLayerOnObjectAndChildren(actor.Node, RenderLayer.BarnHorse);
        return actor;
    }

    private static Tween WalkTo(Node node, float z) => node.MoveTo(node.LocalPosition with { Z = z }, WalkSeconds).Ease(Ease.Linear);

    private void InitializeParticles(Grade grade)
    {
        int richness = Math.Max(0, grade.Value / 1000);
        Color color = grade.Letter == "B" ? Yellow : grade.Color;
        ConfettiParticles.StartGradient = BurstParticles.StartGradient = [color, color, Color.White];
        (ConfettiParticles.EndColor, BurstParticles.EndColor) = (Color.Lerp(color, Color.White, 0.5f), color.WithAlpha(0));
        ConfettiParticles.Rate = richness * ConfettiPerLetter;
        BurstPlacerParticles.Bursts = [.. Enumerable.Range(0, richness).Select(i => new ParticleBurst(i * 0.1f, SparksPerBurst))];
    }

    private void Celebrate(HorseActor foal)
    {
        BurstPlacerParticles.Play();
        ConfettiParticles.Play();
        foal.DoIdle();
        AudioManager.Instance?.PlayDingNeigh();
        AudioManager.Instance?.PlayCrowdCheer();
        Tweens.Start(this, CardSeconds, () => MakeRoomForCard).After(0.5).Ease(Ease.InOutSine)
            .OnStart(() => UIManager.Instance.MovePanelAway(false, CardSeconds));
    }

    private void MakeRoomForCard(float share)
    {
        (PresentationCamera.LensShift, PresentationCamera.Magnification) = (new Vector2(0, share * RiseForCard), float.Lerp(1, ZoomForCard, share));
        PresentationCamera.Frame = CameraFrame.Lerp(FamilyFrame, PortraitFrame, share);
    }

    /// <summary>The light of the scene: the barn's sky, with the sun on the side from which the horses are seen.</summary>
    private Atmosphere MorningLight() => new()
    {
        Sky = Atmosphere.Current.Sky, FogColor = Atmosphere.Current.FogColor, FogDensity = Atmosphere.Current.FogDensity,
        SunDirection = Vector3.Transform(Vector3.Normalize(new Vector3(-0.55f, 0.7f, -0.6f)), Node.Rotation), SunLight = new Color(2.6f, 2.3f, 1.85f),
        SkyLight = new Color(0.72f, 0.80f, 0.92f), GroundLight = new Color(0.34f, 0.36f, 0.18f), HasSoftShadows = true, ShadowDistance = 40,
    };
}
