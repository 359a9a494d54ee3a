using Klavern.Model;

namespace Klavern;

/// <summary>The last received copy of one hunk, read.</summary>
internal abstract class DataHunkCache(string id)
{
    public string Id { get; } = id;

    /// <summary>The signature of the copy. It is empty until one was received: the server then sends the hunk.</summary>
    public string Signature { get; protected set; } = "";

    public abstract bool IsEmpty { get; }

    /// <summary>A content that cannot be read leaves everything as it was.</summary>
    public abstract void Update(DataHunk hunk);
    public abstract void Publish();
}

internal sealed class DataHunkCache<T>(string id, BkEvent<T?> onPublish) : DataHunkCache(id) where T : class
{
    private T? _hunk;

    public override bool IsEmpty => _hunk == null;

    public override void Update(DataHunk hunk)
    {
        if (hunk.Content != null) _hunk = KlavernJson.Read<T>(hunk.Content);
        Signature = hunk.Signature ?? "";
    }

    public override void Publish() => onPublish.Raise(_hunk);
}
