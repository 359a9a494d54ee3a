using System.Numerics;
using Klavern.Engine;

namespace Klavern;

/// <summary>The barn's walls, floor and yard.</summary>
static class BarnArt
{
    public static void AddTo(Node barn)
    {
        var wood = new MeshBuilder { Paint = new Color(0.55f, 0.36f, 0.20f) };
        var (width, length) = (BarnPlan.HalfWidth, BarnPlan.HalfLength);
        wood.Box(new Vector3(width, 0, -length), new Vector3(width + 0.5f, 12, length));
        wood.Box(new Vector3(-width - 0.5f, 0, -length), new Vector3(-width, 12, length));
        var ground = new MeshBuilder { Paint = new Color(0.5f, 0.55f, 0.3f) };
        ground.Quad(new(-300, 0, 300), new(300, 0, 300), new(300, 0, -300), new(-300, 0, -300));
        foreach (var mesh in (Mesh[])[wood.Build("walls"), ground.Build("ground")])
        {
            var node = Node.Detached(mesh.Name);
            node.AddComponent(new MeshRenderer { Mesh = mesh, Materials = [new Material { IsTwoSided = true }], Shadows = ShadowCasting.Off });
            node.SetParent(barn);
        }
    }
}
