using System.Numerics;
using Klavern.Engine;
using static Klavern.TrainingType;

namespace Klavern;

/// <summary>
/// A training's cutscene: one horse, or two, at work on one surface. Its layout in Prefabs/Training has the scenery, the camera, and the places where
/// the horses start and end.
/// </summary>
public sealed class TrainingFilm : Component
{
    /// <summary>How high the film's set stands above the racecourse, which shares its render layers: the ground hides all of that.</summary>
    private const float Altitude = 1000;

    /// <summary>The horses' scale in the films, and the units a second that a gallop covers at it; locators that are 20 s apart must agree.</summary>
    private const float HorseScale = 1.4f, GallopSpeed = 18.48f;

    private const float SwimmingPace = 0.5f, BreakBlendSpeed = 1.6f, RippleSize = 6;
    private const double RunSeconds = 20, BreakSeconds = 10, BreakDelay = 1.95, PartnerBreakDelay = 2, RippleSeconds = 1;

    public TrainingCamera Camera = null!;
    public Node HorseOneStart = null!, HorseTwoStart = null!;
    public Node? HorseOneEnd, HorseTwoEnd;
    /// <summary>The particles of dirt, grass or sand that the hooves throw up.</summary>
    public Template Spray = null!;
    public GateManager? Gate;
    public Node? Ripple;

    public HorseActor TrainedHorse { get; private set; } = null!;
    public HorseActor? OpposingHorse { get; private set; }

    public static TrainingFilm Play(TrainingType surface, Horse horse, Horse? partner, Node parent)
    {
        var film = Layouts.Instantiate<TrainingFilm>("Prefabs/Training/" + LayoutOf(surface), parent);
        film.Node.LocalPosition = Vector3.UnitY * Altitude;
        film.TrainedHorse = film.Cast(horse, film.HorseOneStart);
        if (partner != null)
        {
            film.OpposingHorse = film.Cast(partner, film.HorseTwoStart);
            film.OpposingHorse.ApplyTeamColors(postPosition: 2, User.Game.Colors);
        }
        if (surface == SURFACE_GATE) film.BreakFromGate();
        else if (surface == SURFACE_WATER) film.Swim();
        else film.Gallop();
        film.Camera.Follow(film.TrainedHorse.Node, hasCompany: partner != null);
        Renderer.PaintAhead(film.Node);
        return film;
    }

    private static string LayoutOf(TrainingType surface) => surface switch
    {
        SURFACE_GRASS => "Grass",
        SURFACE_SAND => "Sand",
        SURFACE_HILL => "Hill",
        SURFACE_GATE => "Gate",
        SURFACE_WATER => "Water",
        _ => "Dirt",
    };

    private HorseActor Cast(Horse horse, Node locator)
    {
        var actor = PreviewManager.PrepareModel(horse);
        actor.Node.SetParent(Node);
        (actor.Node.Position, actor.Node.Rotation, actor.Node.LocalScale) = (locator.Position, locator.Rotation, new Vector3(HorseScale));
        actor.InitializeParticles(Spray);
        actor.Node.SetLayer(RenderLayer.TrackHorse);
        return actor;
    }

    private void Gallop()
    {
        AudioManager.Instance?.PlayTrainingGallop();
        RunToLocator(TrainedHorse, HorseOneEnd!, RunSeconds, Ease.Linear);
        TrainedHorse.HorseAnimator.TakeStateAtOnce();
        if (OpposingHorse == null) return;
        RunToLocator(OpposingHorse, HorseTwoEnd!, RunSeconds, Ease.Linear);
        OpposingHorse.HorseAnimator.ShiftStride(0.4f);
    }

    private void BreakFromGate()
    {
        TrainedHorse.DoIdle((int)HorseIdleIndex.StepForwardStepBack);
        CallAfter(BreakDelay, () =>
        {
            AudioManager.Instance?.PlayTrainingGate();
            Gate!.OpenFrontGates(immediate: false);
            Break(TrainedHorse, HorseOneEnd!);
        });
        if (OpposingHorse is not { } partner) return;
        partner.DoIdle((int)HorseIdleIndex.PawAndHeadShake);
        CallAfter(PartnerBreakDelay, () => Break(partner, HorseTwoEnd!));
    }

    /// <summary>
    /// Shows the break from the gate in slow motion. The horse crouches into its gallop before it has left the spot; then the stride gathers pace with the
    /// ground speed, so its hooves keep their hold.
    /// </summary>
    private static void Break(HorseActor actor, Node end)
    {
        var last = actor.Node.Position;
        actor.HorseAnimator.SetBlendSpeed(BreakBlendSpeed);
        actor.SetPlaybackSpeed(0);
        RunToLocator(actor, end, BreakSeconds, Ease.InSine).OnStep(() =>
        {
            if (Clock.Delta > 0) actor.SetPlaybackSpeed(Vector3.Distance(last, actor.Node.Position) / (float)Clock.Delta / GallopSpeed);
            last = actor.Node.Position;
        });
    }

    private void Swim()
    {
        AudioManager.Instance?.PlayTrainingWater();
        TrainedHorse.SetPlaybackSpeed(SwimmingPace);
        TrainedHorse.DoGallop();
        OpposingHorse?.DoTrot();
        foreach (var swimmer in new[] { TrainedHorse, OpposingHorse }.OfType<HorseActor>())
        {
            swimmer.SetJockeyVisibility(false, showRacingMask: false);
            swimmer.SetParticleVisibility(true);
            swimmer.Soak();
        }
        Ripple!.ScaleTo(new Vector3(RippleSize), RippleSeconds).Ease(Ease.Linear).Loop();
    }

    private static Tween RunToLocator(HorseActor actor, Node end, double seconds, Ease ease)
    {
        actor.DoGallop();
        actor.SetParticleVisibility(true);
        return actor.Node.MoveTo(end.LocalPosition, seconds).Ease(ease);
    }
}
