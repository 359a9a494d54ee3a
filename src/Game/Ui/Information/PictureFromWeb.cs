using Klavern.Engine;

namespace Klavern;

/// <summary>A downloaded picture: it waits with a spinner and fades in; what never comes stays invisible.</summary>
public sealed class PictureFromWeb : Component
{
    private const double FadeSeconds = 0.75;

    public RawImage Picture = null!;
    public Node LoadingPanel = null!;
    /// <summary>What the picture is called in the log.</summary>
    public string Subject = "feature";

    public void Load(string address)
    {
        LoadingPanel.SetActive(true);
        TextureDownloader.Instance.QueueDownload(address, OnImageDownloadComplete, OnImageDownloadFailed);
    }

    private void OnImageDownloadComplete(Texture texture)
    {
        if (!IsAlive) return;
        LoadingPanel.SetActive(false);
        BkUtils.SetAlpha(Picture, 0);
        Picture.Texture = texture;
        if (texture.Width == Texture.PlaceholderSide) Logger.Error($"Failed to download texture for {Subject}!");
        else Picture.AlphaTo(1, FadeSeconds);
    }

    private void OnImageDownloadFailed()
    {
        if (IsAlive) LoadingPanel.SetActive(false);
    }
}
