using System.Text;

namespace Klavern.Engine;

public sealed class HttpResponse
{
    public required int Status { get; init; }
    public required string ReasonPhrase { get; init; }
    /// <summary>The body after decompression.</summary>
    public required byte[] Body { get; init; }
    /// <summary>Bytes of the body as they travelled.</summary>
    public required int WireLength { get; init; }
    /// <summary>Where the answer came from, after redirects.</summary>
    public required Uri Address { get; init; }
    public required IReadOnlyDictionary<string, string> Headers { get; init; }

    public bool IsSuccess => Status is >= 200 and < 300;
    public string Text => Encoding.UTF8.GetString(Body);
}
