namespace Klavern;

public sealed record DownloadProgress(long DownloadedBytes, long TotalSizeBytes)
{
    public bool IsComplete => DownloadedBytes != 0 && DownloadedBytes == TotalSizeBytes;
    public float GetProgress => DownloadedBytes == 0 ? 0 : (float)DownloadedBytes / TotalSizeBytes;
}

/// <summary>How far the downloads of one refresh are, each file counting alike.</summary>
public sealed class DownloadProgressTracker
{
    /// <summary>The most that is shown before the last file has arrived.</summary>
    private const float AlmostDone = 0.999f;

    private readonly Dictionary<string, DownloadProgress> _downloads = [];

    public long GetBytesDownloaded() => _downloads.Values.Sum(download => download.DownloadedBytes);
    public long GetTotalSize() => _downloads.Values.Sum(download => download.TotalSizeBytes);
    public long GetNumberOfDownloads() => _downloads.Count;
    public long GetCompletedDownloads() => _downloads.Values.LongCount(download => download.IsComplete);

    public float GetProgress()
    {
        if (GetCompletedDownloads() == _downloads.Count) return 1;
        return Math.Min(AlmostDone, _downloads.Values.Sum(download => download.GetProgress) / _downloads.Count);
    }

    public void SetProgress(string uri, long downloadedBytes = 0, long totalSizeBytes = 0)
    {
        if (downloadedBytes > totalSizeBytes) throw new ArgumentException("Bytes downloaded cannot exceed total size");
        _downloads[uri] = new DownloadProgress(downloadedBytes, totalSizeBytes);
    }
}
