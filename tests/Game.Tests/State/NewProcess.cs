using Klavern.Engine;
using Klavern.PublisherSdk;

namespace Klavern.Tests;

/// <summary>One test run stands for many processes of the game: each finds everything as a real one does, whatever ran before it.</summary>
internal static class NewProcess
{
    /// <param name="folder">Holds the preferences; without one they are empty and stay in memory.</param>
    public static void Begin(string? folder = null)
    {
        GameLoop.Reset();
        StrayFiles.Delete();
        if (folder == null) Preferences.DeleteAll();
        else Preferences.Open(folder);
        Clock.UtcNow = () => DateTime.UtcNow;
        BkDateTime.ClockSynchronizer = new DefaultClockSynchronizer();
        Logger.RegisterLogger(new EngineLogger());
        VantorelSDK.Reset();
        Statics.Reset();
    }
}
