namespace Klavern;

/// <summary>Tells the splash screen how far the start is.</summary>
public static class InitializeBroadcaster
{
    /// <summary>Raised with each new status text.</summary>
    public static BkEvent<LocalizedString> OnInit = new();

    /// <summary>Raised with the progress of the configuration download, 0 to 1.</summary>
    public static BkEvent<float> OnDownloadProgress = new();

    /// <summary>The latest status text, for screens that open between two of them.</summary>
    public static LocalizedString? CurrentMessage { get; private set; }

    public static void Broadcast(LocalizationKey key) => Broadcast(BkLoc.T(key));

    public static void Broadcast(LocalizedString text)
    {
        CurrentMessage = text;
        OnInit.Raise(text);
    }

    public static void BroadcastDownloadProgress(float percentage) => OnDownloadProgress.Raise(percentage);
}
