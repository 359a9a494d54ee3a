namespace Klavern.Engine;

/// <summary>A layout error: the file asks for something that does not exist or does not fit.</summary>
public sealed record LayoutProblem(string File, int Line, string Message)
{
    public override string ToString() => $"{File}({Line}): {Message}";
}
