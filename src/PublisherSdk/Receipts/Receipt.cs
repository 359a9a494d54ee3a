namespace Klavern.PublisherSdk;

/// <summary>The store's proof of a purchase; the payload is the store's own.</summary>
public sealed record Receipt(string Store, string TransactionID, string Payload)
{
    /// <summary>Reads a receipt's JSON text; what that lacks is empty.</summary>
    public static Receipt Read(string? text)
    {
        var members = VtJson.ReadObject(text) ?? [];
        return new Receipt(Member(nameof(Store)), Member(nameof(TransactionID)), Member(nameof(Payload)));

        string Member(string name) => members.GetValueOrDefault(name).ToString();
    }
}
