using Klavern.Engine;

namespace Klavern;

/// <summary>Makes the camera on its node show the racecourse in the racecourse's light, and nothing of the barn, which stands in the same place.</summary>
public sealed class RacecourseView : Component
{
    /// <summary>The distance of the camera's near plane. With a nearer one, saddle cloths break up in long shots.</summary>
    public float NearPlane = 5;

    protected override void OnCreate()
    {
        Racecourse.SetUp();
        var camera = Node.GetComponent<Camera>()!;
        camera.Atmosphere = LightingScenarioSwitcher.Air;
        camera.Layers = RenderLayer.TrackHorse | RenderLayer.TrackStatic;
        (camera.NearPlane, camera.FarPlane) = (NearPlane, CoursePlan.FarthestView);
    }
}
