namespace Klavern.Engine;

/// <summary>Adds what concerns the running program itself to <see cref="BkUtils"/>.</summary>
public static class BkUtilsApp
{
    /// <summary>The game's page where it is offered; a setting of the build.</summary>
    public static string StorePage { get; set; } = "";

    extension(BkUtils)
    {
        /// <summary>What a keyboard on the screen takes, in canvas units.</summary>
        public static float KeyboardHeight => 440;

        public static void OpenUrl(string url) => Links.Open(url);

        public static void GoToAppStore()
        {
            if (StorePage.Length > 0) Links.Open(StorePage);
            GameLoop.Quit();
        }

        /// <summary>Switches what only developers see.</summary>
        public static bool IsDebugBuild() =>
#if DEBUG
            DeveloperFeatures;
#else
            false;
#endif
    }

    /// <summary>A debug build shows developers' features only when asked to, so that it plays like the game.</summary>
    public static bool DeveloperFeatures { get; set; }
}
