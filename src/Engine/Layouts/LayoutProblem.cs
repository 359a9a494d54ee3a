namespace Klavern.Engine;

/// <summary>Something a layout file asks for that does not exist or does not fit.</summary>
public sealed record LayoutProblem(string File, int Line, string Message)
{
    public override string ToString() => $"{File}({Line}): {Message}";
}
