namespace Klavern;

/// <summary>One value that must not be stored or sent, with its place in the JSON document.</summary>
public sealed record Violation(string Path, string Problem)
{
    public override string ToString() => $"{Path} {Problem}";
}
