using Klavern.Engine;

namespace Klavern;

/// <summary>What stands of the racecourse for as long as the game runs.</summary>
public static class Racecourse
{
    /// <summary>On the nodes whose renderers take the material of the race's going.</summary>
    public const string TrackTag = "OutsideTrack";

    public static void AddTo(Node scene)
    {
        Assets.Add("Environment/Materials/DIRT", () => Plain(new Color(0.56f, 0.44f, 0.33f)));
        Assets.Add("Environment/Materials/MUD", () => Plain(new Color(0.33f, 0.25f, 0.18f)));
        Assets.Add("Environment/Materials/GRASS", () => Plain(new Color(0.32f, 0.45f, 0.2f)));
        var course = Node.Detached("Racecourse");
        course.AddComponent<LightingScenarioSwitcher>();
        MeshBuilder ring = new(), rails = new();
        for (float s = 0; s < CoursePlan.Lap; s += 4)
        {
            ring.Quad(CoursePlan.PathPoint(s, -2), CoursePlan.PathPoint(s + 4, -2), CoursePlan.PathPoint(s + 4, 23), CoursePlan.PathPoint(s, 23));
            foreach (float side in (float[])[CoursePlan.InnerRail, CoursePlan.OuterRail])
                rails.Box(CoursePlan.PathPoint(s, side) - new System.Numerics.Vector3(0.08f, 0, 0.08f), CoursePlan.PathPoint(s, side) + new System.Numerics.Vector3(0.08f, 1.6f, 0.08f));
        }
        Show(ring, Plain(new Color(0.56f, 0.44f, 0.33f))).Tag = TrackTag;
        Show(rails, Plain(Color.White));
        Show(new MeshBuilder().Quad(new(-900, -0.2f, 900), new(900, -0.2f, 900), new(900, -0.2f, -900), new(-900, -0.2f, -900)), Plain(new Color(0.3f, 0.4f, 0.2f)));
        course.SetLayer(RenderLayer.TrackStatic);
        course.SetParent(scene);

        Node Show(MeshBuilder shape, Material material)
        {
            var node = new Node("Piece", course);
            node.AddComponent(new MeshRenderer { Mesh = shape.Build("piece"), Materials = [material], Shadows = ShadowCasting.Off });
            return node;
        }
    }

    private static Material Plain(Color color) => new(Shaders.Matt) { Color = color, IsTwoSided = true };
}
