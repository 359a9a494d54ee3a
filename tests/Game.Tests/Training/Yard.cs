using Klavern.Engine;

namespace Klavern.Tests;

internal static class Yard
{
    /// <summary>Waits until the start has shown its last screen, which would replace the test's. The barn is dear to put up.</summary>
    public static void PlayInYard(this GameRun run, bool withBarn = false)
    {
        run.Play();
        run.Pass(3);
        run.Until(() => UIManager.Instance.CurrentScreen == Screens.Screen_AgeSelect);
        if (withBarn) FrontEndScene.Build();
        else new Node("Training").AddComponent<TrainingSimulationManager>();
        run.Pass(1);
    }
}
