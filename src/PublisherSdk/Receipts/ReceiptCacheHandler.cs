/*
 * Keeps undelivered receipts in a list and mirrors that list to a file. The constructor loads the
 * file, Add appends and saves, and Flush posts each receipt through ReceiptUploader and drops it
 * once its upload succeeds. Each save rewrites the whole list.
 */
using System.Text;
using System.Text.Json;
using System.Text.Json.Serialization;
using Klavern.Engine;

namespace Klavern.PublisherSdk;

/// <summary>The cache of receipts that the collector has not taken yet, kept in a file until a later start delivers them.</summary>
internal sealed class ReceiptCacheHandler
{
    private sealed record ReceiptCache([property: JsonPropertyName("receiptCacheList")] List<ReceiptCacheData?>? ReceiptCacheList);

    private sealed record ReceiptCacheData(
        [property: JsonPropertyName("transactionId")] string? TransactionId, [property: JsonPropertyName("receiptPayload")] string? ReceiptPayload);

    private readonly string _path = DataFolder.PathOf(VantorelSDK.FolderName, "receipt.cache");
    private readonly List<ReceiptCacheData> _receipts = [];

    /// <summary>A file that could not be read is never overwritten.</summary>
    private readonly bool _isLoaded = true;

    public ReceiptCacheHandler()
    {
        try
        {
            // A missing file is created at once with an empty list. Null entries in an existing
            // one are dropped.
            if (!File.Exists(_path)) Write();
            else if (File.ReadAllText(_path).Trim() is { Length: > 0 } text)
                _receipts.AddRange((KlavernJson.Read<ReceiptCache>(text)?.ReceiptCacheList ?? []).OfType<ReceiptCacheData>());
        }
        catch (Exception e) when (e is JsonException or IOException or UnauthorizedAccessException)
        {
            // Broken JSON still counts as loaded, so the next save replaces it. After a failed
            // file access the content is unknown, and the flag blocks later writes.
            _isLoaded = e is JsonException;
            VtLogger.LogError(e.Message);
        }
    }

    /// <summary>
    /// If the file was not loaded, the receipt is held in memory only.
    /// </summary>
    public void Add(string? transactionId, string? receiptPayload)
    {
        _receipts.Add(new ReceiptCacheData(transactionId ?? "", receiptPayload ?? ""));
        Save();
    }

    public void Flush()
    {
        if (!HasFile()) return;
        // Walks a copy, since a callback may remove from the list before the loop has ended.
        foreach (var receipt in _receipts.ToArray())
            ReceiptUploader.PostReceipt(receipt.TransactionId, receipt.ReceiptPayload, result =>
            {
                // Two flushes may post the same receipt. Remove succeeds once for each entry, so a
                // second success for one already gone saves nothing.
                if (result == ResultCode.Success && _receipts.Remove(receipt)) Save();
            });
    }

    private bool HasFile()
    {
        if (!_isLoaded) VtLogger.LogWarning("Cache file is not loaded.");
        return _isLoaded;
    }

    private void Save()
    {
        try
        {
            if (HasFile()) Write();
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            VtLogger.LogError(e.Message);
        }
    }

    private void Write() => DataFolder.Replace(_path, Encoding.UTF8.GetBytes(KlavernJson.Write(new ReceiptCache([.. _receipts])) + "\n"));
}
