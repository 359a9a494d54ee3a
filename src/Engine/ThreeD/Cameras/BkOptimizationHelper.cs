namespace Klavern.Engine;

/// <summary>Warns developers when several cameras draw at once, once for each combination.</summary>
public sealed class BkOptimizationHelper : BkSingleton<BkOptimizationHelper>
{
    private const double SecondsBetweenChecks = 0.1;

    private List<string> _foundErrors = [];

    public override void Init()
    {
        base.Init();
        _foundErrors = [];
    }

    /// <summary>Checks now, and again and again until the game ends.</summary>
    public void DoCameraChecks()
    {
        var enabled = World.FindAll<Camera>().Where(camera => camera.Enabled).ToList();
        string error = "[OPTIMIZATION] Multiple Cameras Enabled at once: " + string.Concat(enabled.Select(camera => camera.Node.Name + " + "));
        if (enabled.Count > 1 && !_foundErrors.Contains(error))
        {
            _foundErrors.Add(error);
            EngineLog.Warning(error);
        }
        BkUtils.CallbackWithDelay(CheckAgain, SecondsBetweenChecks);
    }

    private void CheckAgain()
    {
        if (IsAlive) DoCameraChecks();
    }
}
