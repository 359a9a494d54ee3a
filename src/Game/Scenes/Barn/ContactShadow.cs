using System.Numerics;
using Klavern.Engine;
using Klavern.Engine.Modelling;

namespace Klavern;

/// <summary>
/// A contact shadow that stands a horse on the ground of the barn or of its portrait: a soft dark patch under its body, and one that follows each hoof.
/// </summary>
internal sealed class ContactShadow
{
    /// <summary>How high the patches lie: just over the straw of a stall, over the barn's cobbles, and on the ground of a meadow or a portrait.</summary>
    public const float OnStraw = 0.03f, OnCobbles = 0.008f, OnGround = 0.002f;

    private static readonly int[] HoofBones =
    [
        HorseBones.ForeRight + HorseBones.ForeCount - 1, HorseBones.ForeLeft + HorseBones.ForeCount - 1,
        HorseBones.HindRight + HorseBones.HindCount - 1, HorseBones.HindLeft + HorseBones.HindCount - 1,
    ];

    private readonly SkinnedModel _model;
    private readonly float _height;
    private readonly Node[] _hooves;

    private ContactShadow(SkinnedModel model, float height, float width)
    {
        (_model, _height) = (model, height);
        float size = new Conformation(model.Pose.Skeleton).Size;
        var body = AddPatch(UnderBody);
        (body.LocalPosition, body.LocalScale) = (new Vector3(0, height, 0), new Vector3(size * size * width, 1, size * size));
        _hooves = [.. HoofBones.Select(_ => AddPatch(UnderHoof))];
        model.BeforeDrawing += Follow;
    }

    private static Mesh UnderBody => field ??= new MeshBuilder().Shade(new(0, 0, -0.05f), new(0.95f, 0, 0), new(0, 0, 1.35f), 0.72f).Build("BodyShade");
    private static Mesh UnderHoof => field ??= new MeshBuilder().Shade(Vector3.Zero, new(0.30f, 0, 0), new(0, 0, 0.20f), 0.75f).Build("HoofShade");

    /// <param name="width">Of the patch under the body. Portraits look along the ground, and their lower edge would cut off a wide one.</param>
    public static void AddTo(Node horse, float height = OnStraw, float width = 1)
    {
        if (horse.GetComponentInChildren<SkinnedModel>(includeInactive: true) is { } model) _ = new ContactShadow(model, height, width);
    }

    private void Follow()
    {
        for (int i = 0; i < _hooves.Length; i++)
        {
            var hoof = _model.Pose.Joints[HoofBones[i]];
            float size = Curves.Smooth(0.4f, 0.08f, hoof.Y);
            (_hooves[i].LocalPosition, _hooves[i].LocalScale) = (hoof with { Y = _height }, new Vector3(size, 1, size));
        }
    }

    private Node AddPatch(Mesh mesh)
    {
        var patch = Node.Detached(mesh.Name);
        patch.AddComponent(new MeshRenderer { Mesh = mesh, Materials = [SoftShade.Material], Shadows = ShadowCasting.Off, TakesShadows = false });
        patch.SetParent(_model.Node);
        return patch;
    }
}
