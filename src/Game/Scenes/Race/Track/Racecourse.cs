using System.Numerics;
using Klavern.Engine;
using Klavern.Scheduling;

namespace Klavern;

/// <summary>
/// What stands of the racecourse for as long as the game runs. It is set up only when something first needs it, which keeps it out of
/// the game's start.
/// </summary>
public sealed class Racecourse : Component
{
    /// <summary>The tag of nodes whose renderers take the material of the race's going.</summary>
    public const string TrackTag = "OutsideTrack";

    private const float ExcitementPerSecond = 0.5f;

    private static Racecourse? _instance;

    private bool _isSetUp;
    private float _excitement;

    /// <summary>How excited the crowd is: from 0, where it watches, to 1, where it is on its feet. It gets there by and by.</summary>
    public static float Excitement { get; set; }

    public static bool IsSetUp => _instance is { _isSetUp: true };

    public static void AddTo(Node scene)
    {
        CourseMaterials.Register();
        var node = Node.Detached("Racecourse");
        _instance = node.AddComponent<Racecourse>();
        node.AddComponent<LightingScenarioSwitcher>();
        node.SetParent(scene);
    }

    /// <summary>Puts up track and grounds, unless they stand already.</summary>
    public static void SetUp()
    {
        if (_instance is not { IsAlive: true, _isSetUp: false } course || !GameWindow.IsOpen) return;
        course._isSetUp = true;
        foreach (string set in (string[])["Track", "Grounds", "Hills"]) new Node(set, course.Node).AddComponent(new Scenery { Set = set });
        LightingScenarioSwitcher.Instance?.ShowSky();
    }

    /// <summary>Sets the racecourse up, and has its pictures read in the background.</summary>
    public static Task PaintAhead()
    {
        SetUp();
        return _instance is { IsAlive: true, _isSetUp: true } course ? Renderer.PaintAhead(course.Node) : Task.CompletedTask;
    }

    protected override void OnFirstFrame()
    {
        if (GameWindow.IsOpen) _ = CourseModel.Ready;
    }

    protected override void OnFrame()
    {
        if (!_isSetUp) return;
        float step = ExcitementPerSecond * (float)Clock.Delta;
        _excitement += Math.Clamp(Excitement - _excitement, -step, step);
        var people = CourseMaterials.Of(Coating.People);
        people.SetNumber("excitement", _excitement);
        people.SetNumber("rain", WeatherManager.Weather == WeatherConditions.RAINY ? 1 : 0);
        CourseMaterials.Of(Coating.Sign).TextureScale = new Vector2(HorseActor.IsRaceInReverse() ? -1 : 1, 1);
    }
}
