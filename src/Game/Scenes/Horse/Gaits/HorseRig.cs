using Klavern.Engine;

namespace Klavern;

/// <summary>Brings the model of a horse into the pose that its animator plays. A horse that nobody sees costs nothing.</summary>
public sealed class HorseRig : Component
{
    private static readonly Stance Layer = new();

    private readonly Stance _stance = new();
    private readonly Conformation _build;
    private readonly SkinnedModel _model;
    private readonly Animator _animator;

    /// <summary>Shifts breath and ears in time, so that neighbours do not move alike.</summary>
    private readonly float _seed = SharedRandom.Value;

    private HorseRig(SkinnedModel model, Animator animator)
    {
        (_model, _animator) = (model, animator);
        _build = new Conformation(model.Pose.Skeleton);
        model.BeforeDrawing = TakePose;
    }

    /// <summary>Gives the model's node its state machine, standing at ease.</summary>
    public static Animator AddTo(SkinnedModel model, bool isFoal)
    {
        var animator = new Animator();
        HorseStates.Build(animator, isFoal, leadsRight: SharedRandom.Value > 0.5f);
        model.Node.AddComponent(animator);
        model.Node.AddComponent(new HorseRig(model, animator));
        return animator;
    }

    /// <inheritdoc cref="Conformation.IsSeenFromLeft"/>
    public bool IsSeenFromLeft { set => _build.IsSeenFromLeft = value; }

    protected override void OnLateFrame() => _model.ShowPose();

    private void TakePose()
    {
        float effort = Mix(_stance, _build, _animator.Layers);
        Liveliness.Apply(_stance, _animator.Time, _seed, effort);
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
