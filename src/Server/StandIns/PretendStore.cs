using System.Text.Json;
using System.Text.Json.Nodes;
using Microsoft.AspNetCore.Http;

namespace Klavern.Server;

/// <summary>Stands in for an app store's checkout: it takes no money and signs a receipt for whatever is bought.</summary>
public sealed class PretendStore(Installation installation, ServerSettings settings, ServerClock clock)
{
    private const string Name = "PretendStore", Bought = "bought";

    /// <summary>What a receipt vouches for.</summary>
    public sealed record Payment(string TransactionId, string ProductId, string Buyer, string DeveloperPayload, DateTime? PaidAt);

    public async Task Serve(HttpContext context, string path, byte[] body)
    {
        if (path != "purchase")
        {
            context.Response.StatusCode = StatusCodes.Status404NotFound;
            return;
        }
        // A receipt is worth goods, and every user of the machine and every web page can reach the port.
        if (!settings.AcceptsPublisherKey(context.Request))
        {
            context.Response.StatusCode = StatusCodes.Status403Forbidden;
            return;
        }
        JsonNode order = JsonNode.Parse(body) ?? throw new JsonException("An order must be an object.");
        var payment = new Payment("PRETEND." + Guid.NewGuid().ToString("N"), Field("product_id"), Field("buyer"), Field("developer_payload"), clock.UtcNow);
        string outcome = settings.Development.Shop.Payment;
        JsonObject answer = outcome == Bought
            ? new JsonObject { ["transaction_id"] = payment.TransactionId, ["receipt"] = Sign(payment) }
            : new JsonObject { ["failure"] = outcome };
        context.Response.ContentType = "application/json";
        await context.Response.WriteAsync(answer.ToJsonString());

        string Field(string name) => order[name]?.GetValue<string>() ?? "";
    }

    public string Sign(Payment payment)
    {
        string data = Convert.ToBase64String(JsonSerializer.SerializeToUtf8Bytes(payment));
        return new JsonObject { ["Store"] = Name, ["TransactionID"] = payment.TransactionId, ["Payload"] = $"{data}.{SignatureOf(data)}" }.ToJsonString();
    }

    /// <summary>The payment behind a receipt; null for anything that this store did not sign. Only the signed part counts.</summary>
    public Payment? Verify(string receipt)
    {
        try
        {
            return JsonNode.Parse(receipt)?["Payload"]?.GetValue<string>().Split('.') is [var data, var signature]
                && Identities.SameText(SignatureOf(data), signature)
                ? JsonSerializer.Deserialize<Payment>(Convert.FromBase64String(data))
                : null;
        }
        catch (Exception problem) when (problem is JsonException or InvalidOperationException or ArgumentException)
        {
            return null;
        }
    }

    private string SignatureOf(string data) => Convert.ToHexStringLower(installation.Hash("receipt", data));
}
