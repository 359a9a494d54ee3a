using Klavern.Engine;

namespace Klavern;

/// <summary>Makes the camera on its node show the racecourse in the racecourse's light, and nothing of the barn, which stands in the same place.</summary>
public sealed class RacecourseView : Component
{
    /// <summary>What is nearer to the camera does not show. With less, saddle cloths break up in long shots.</summary>
    public float Nearest = 5;

    protected override void OnCreate()
    {
        Racecourse.SetUp();
        var camera = Node.GetComponent<Camera>()!;
        camera.Atmosphere = LightingScenarioSwitcher.Air;
        camera.Layers = RenderLayer.TrackHorse | RenderLayer.TrackStatic;
        (camera.NearPlane, camera.FarPlane) = (Nearest, CoursePlan.FarthestView);
    }
}
