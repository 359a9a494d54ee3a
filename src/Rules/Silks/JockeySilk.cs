namespace Klavern;

/// <summary>The patterns that a stable can choose for its silks.</summary>
public static class JockeySilk
{
    /// <summary>Patterns with this in their name take on the stable's colours; all others are pictures.</summary>
    public const string EditablePrefix = "Shirt_B_";

    public static IReadOnlyList<string> TextureList { get; } =
    [
        "Shirt_B_01", "Shirt_B_02", "Shirt_B_03", "Shirt_B_04", "Shirt_B_05", "Shirt_B_06", "Shirt_B_07", "Shirt_B_08", "Shirt_B_09",
        "Shirt_B_10", "Shirt_B_11", "Shirt_B_12", "Shirt_B_13", "Shirt_B_14", "Shirt_B_15", "Shirt_B_16", "Shirt_B_Brackwell",
    ];

    public static bool IsEditable(string pattern) => pattern.Contains(EditablePrefix, StringComparison.Ordinal);
}
