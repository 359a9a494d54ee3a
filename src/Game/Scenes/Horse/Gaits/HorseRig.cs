using Klavern.Engine;
using Klavern.Engine.Modelling;

namespace Klavern;

/// <summary>Brings the model of a horse into the pose that its <see cref="Engine.Animator"/> plays. A horse nobody sees costs nothing.</summary>
public sealed class HorseRig : Component
{
    private static readonly Stance Layer = new();
    private readonly Stance _stance = new();
    private Conformation _build = null!;
    private SkinnedModel _model = null!;
    private float _seed;

    public Animator Animator { get; private set; } = null!;

    public void Build(Skeleton skeleton, bool isFoal, float seed)
    {
        _seed = seed;
        _build = new Conformation(skeleton);
        _model = Node.GetOrAddComponent<SkinnedModel>();
        _model.SetSkeleton(skeleton);
        _model.BeforeDrawing = TakePose;
        Animator = Node.GetOrAddComponent<Animator>();
        HorseStates.Build(Animator, isFoal, leadsRight: seed > 0.5f);
    }

    protected override void OnLateFrame() => _model?.ShowPose();

    private void TakePose()
    {
        float effort = Mix(_stance, _build, Animator.Layers);
        Liveliness.Apply(_stance, Clock.Time * Math.Min(Animator.Speed, 1.2), _seed, effort);
        _build.Apply(_stance, _model.Pose);
    }

    /// <summary>Lays all clips that play over each other.</summary>
    private static float Mix(Stance result, Conformation build, IReadOnlyList<AnimationLayer> layers)
    {
        float effort = 0;
        result.Reset();
        for (int i = 0; i < layers.Count; i++)
            foreach (var playing in layers[i].Playing)
            {
                var clip = (HorseClip)playing.Clip;
                bool isPart = i > 0;
                if (isPart) Layer.CopyFrom(result);
                else Layer.Reset();
                clip.Pose(Layer, build, playing.Time);
                float weight = playing.Weight * playing.Weight * (3 - 2 * playing.Weight);
                result.BlendTo(Layer, weight);
                if (!isPart) effort = float.Lerp(effort, clip.Effort, weight);
            }
        return effort;
    }
}
