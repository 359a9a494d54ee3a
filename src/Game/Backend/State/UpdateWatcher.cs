using Klavern.Engine;

namespace Klavern;

/// <summary>Hands season updates on after each frame.</summary>
public sealed class UpdateWatcher : BkSingleton<UpdateWatcher>
{
    protected override void OnLateFrame() => UpdateScheduler.Publish();
}
