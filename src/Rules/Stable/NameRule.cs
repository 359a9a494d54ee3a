namespace Klavern;

/// <summary>Validates the names of horses and stables: they hold letters, digits, white space and hyphens, 25 characters at most.</summary>
public static class NameRule
{
    public const int MaxLength = 25;

    /// <summary>Whether a name can be stored as it is.</summary>
    public static bool IsValid(string? name) => !string.IsNullOrWhiteSpace(name) && Clean(name, out _) == name;

    /// <summary>What is left of a typed name. It was acceptable unless it was blank or held a character that is not allowed.</summary>
    public static string Clean(string? name, out bool isAcceptable)
    {
        isAcceptable = false;
        if (string.IsNullOrWhiteSpace(name)) return "";

        string cleaned = string.Concat(name.Where(IsAllowed));
        isAcceptable = cleaned.Length == name.Length;
        return cleaned.Length > MaxLength ? cleaned[..MaxLength] : cleaned;
    }

    private static bool IsAllowed(char character) => char.IsLetterOrDigit(character) || char.IsWhiteSpace(character) || character == '-';
}
