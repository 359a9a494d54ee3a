using Klavern.Engine;

namespace Klavern;

/// <summary>The page of a pilot test: each button causes a fault that must fail a scripted run.</summary>
public sealed class Faults : Component
{
    public Node Lock = null!;
    public Node Cover = null!;

    private void LogError() => EngineLog.Error("a stumble at the start");
    private void ForgetText() => TextSource.Get("sheet_forgotten");
    private void LeaveLock() => Lock.SetActive(true);
    private void LeaveCover() => Cover.SetActive(true);
    private void SlowDown() => BkUtils.SetTimeScale(0.5);
}
