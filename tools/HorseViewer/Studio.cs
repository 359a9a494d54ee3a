/*
 * Holds the scene that the pictures are taken in: camera, light, racecourse and the current horse.
 * A caller shows a Subject, may advance its animation to a moment, and places the camera by angles
 * round a target or directly with Look. Light, fog and breeze belong to the shared
 * Atmosphere.Current, so a change made for one picture stays for the next until something sets it
 * anew.
 */
using System.Numerics;
using Klavern.Engine;

namespace Klavern.HorseViewer;

/// <summary>A racecourse with a camera that circles one horse.</summary>
internal sealed class Studio
{
    private static readonly (ColorEnum Base, ColorEnum Crest, ColorEnum Trim)[] TeamColors =
    [
        (ColorEnum.BLUE_NORMAL_02, ColorEnum.GREY_01, ColorEnum.YELLOW_04), (ColorEnum.RED_03, ColorEnum.YELLOW_04, ColorEnum.GREY_10),
        (ColorEnum.GREEN_BLUE_02, ColorEnum.GREY_01, ColorEnum.RED_03), (ColorEnum.PURPLE_02, ColorEnum.GREY_01, ColorEnum.ORANGE_04),
    ];

    private readonly Camera _camera = new Node("Camera").AddComponent<Camera>();
    private HorseActor? _actor;

    public Studio()
    {
        _camera.FieldOfView = 24;
        _camera.NearPlane = 0.1f;
        Atmosphere.Current.HasSoftShadows = true;
        Atmosphere.Current.ShadowDistance = 60;
        SceneRenderer.ShadowMapSize = 2048;
        // Build adds its meshes to a static node, so a second Studio would add them again.
        Racecourse.Build();
        Light(Lighting.Afternoon);
    }

    public Camera Camera => _camera;

    /// <summary>Degrees round the horse: 0 looks at its face, 90 at its right side.</summary>
    public float Turn { get; set; } = 40;

    public float Rise { get; set; } = 7;
    public float Distance { get; set; } = 7;
    public Vector3 Target { get; set; } = new(0, 1.1f, 0.2f);

    public void Light(Lighting lighting) => lighting.Apply(Atmosphere.Current);

    /// <summary>Puts the subject in the place of the last one.</summary>
    public void Show(Subject subject)
    {
        _actor?.Node.Destroy();
        _actor = Add(subject);
    }

    /// <summary>
    /// Unlike Show, this does not remember the actor: the next Show leaves it standing, and Advance
    /// and SetSpeed pass it by.
    /// </summary>
    public HorseActor Add(Subject subject)
    {
        var actor = new Node("Horse").AddComponent<HorseActor>();
        actor.AssignHorse(HorseOf(subject));
        // The four colour sets repeat, so silk 5 takes the second and silk 8 the first. The silk
        // itself is not wrapped and must be a valid index of TextureList.
        var (team, crest, trim) = TeamColors[subject.Silk % TeamColors.Length];
        actor.ApplyTeamColors(subject.Number, new TeamColors(JockeySilk.TextureList[subject.Silk], team, crest, trim));
        actor.SetJockeyVisibility(subject.HasRider, showRacingMask: subject.HasRider);
        Move(actor, subject);
        return actor;
    }

    public static Horse HorseOf(Subject subject)
    {
        var horse = new Horse("viewer", subject.Coat) { CurrentJockey = new Jockey { Skin = "Skintone" + subject.Skin } };
        // A given genome wins; without one, the coat's text is bred into genes.
        horse.AddModule(new GeneticsModule(subject.Genome ?? NamedCoats.Breed(subject.Coat)));
        horse.AddModule(new AgingModule { CurrentAge = subject.IsFoal ? 2u : 40u });
        return horse;
    }

    public void SetSpeed(float speed) => _actor?.SetPlaybackSpeed(speed);

    /// <summary>Moves the horse's animation on without waiting, for pictures of a certain moment.</summary>
    public void Advance(double seconds)
    {
        // Show must have run before, or there is no actor to move.
        var animator = _actor!.Node.GetComponentInChildren<Animator>()!;
        animator.Speed = 1;
        // Goes in steps of at most 0.05 s, the last taking the rest: 1.518 s makes thirty full
        // steps and one of 0.018. Zero or less does nothing.
        for (double left = seconds; left > 0; left -= 0.05) animator.Advance(Math.Min(left, 0.05));
    }

    /// <summary>
    /// Setting Turn, Rise, Distance or Target moves nothing by itself; this turns them into a
    /// position. At 0 degrees the camera is straight ahead on +z, and Rise is negated so that a
    /// positive one lifts it. The field of view stays as the last Look left it.
    /// </summary>
    public void PlaceCamera()
    {
        var direction = Vector3.Transform(Vector3.UnitZ, Angles.FromEuler(new Vector3(-Rise, Turn, 0)));
        Look(Target + direction * Distance, Target, _camera.FieldOfView);
    }

    public void Look(Vector3 from, Vector3 to, float fieldOfView)
    {
        _camera.Node.Position = from;
        // The two points must differ, as a zero vector cannot be normalized, and the view must not
        // be straight up or down, where UnitY gives no sideways direction.
        _camera.Node.Rotation = Angles.Look(Vector3.Normalize(to - from), Vector3.UnitY);
        _camera.FieldOfView = fieldOfView;
    }

    private static void Move(HorseActor actor, Subject subject)
    {
        bool isFast = subject.Gait is Gait.Gallop or Gait.Celebration or Gait.Frozen;
        // The breeze is shared by the whole scene, so the last subject added decides it. For fast
        // gaits it blows backwards along the horse, as if from its speed, even when the gallop is
        // frozen.
        Atmosphere.Current.Breeze = isFast ? new Vector3(0, 0.06f, -0.15f) : new Vector3(0.02f, 0, 0.01f);
        switch (subject.Gait)
        {
            case Gait.Standing: actor.DoIdle(1); break;
            case Gait.Tired: actor.DoTiredIdle(); break;
            case Gait.Trot: actor.DoTrot(); break;
            case Gait.Gallop: actor.DoGallop(); break;
            case Gait.Celebration: actor.DoCelebrate(); break;
            case Gait.Frozen: actor.DoFrozenGallop(); break;
        }
        // Comes after the switch, so the whip is added to a gait that has already been started.
        if (subject.IsWhipping) actor.DoWhip();
    }
}
