using Klavern.Engine;

namespace Klavern.PublisherSdk;

/// <summary>A second scene, to show that the SDK outlives the first.</summary>
public sealed class SceneTwoRunner : Component
{
    public void OnLoadMainSceneBtn() => SampleRunner.LoadScene(SampleRunner.SampleScene);
}
