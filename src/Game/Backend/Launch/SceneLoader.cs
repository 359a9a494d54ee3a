using Klavern.Engine;

namespace Klavern;

/// <summary>Replaces the scene; what was marked to stay survives.</summary>
public sealed class SceneLoader : BkSingleton<SceneLoader>
{
    public void LoadFrontEndScene()
    {
        World.DestroyScene();
        FrontEndScene.Build();
        LaunchClock.Mark("the barn");
    }
}
