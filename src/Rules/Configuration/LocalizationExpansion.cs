/*
 * Turns the translation table by its side: rows of keys with a column per language become one text
 * per language, stored under the language's name. LoadFromData fills one array of lines per
 * language, row by row, and joins each at the end.
 */
using System.Text.Json.Serialization;

namespace Klavern.Configuration;

/// <summary>
/// Texts that came after the game was built: a table of a key and its translations becomes one text per language,
/// with a line "key=translation" for each row.
/// </summary>
public sealed class LocalizationExpansion : IConfiguration
{
    /// <summary>
    /// Fixed, so that the texts do not depend on the platform's line ending.
    /// </summary>
    private const string LineEnd = "\r\n";

    /// <summary>In the order of the table's columns, from the second on.</summary>
    private static readonly (string Language, string FirstLine)[] Languages =
    [
        ("English", "# ENGLISH STRINGS #"),
        ("French", "# FRENCH STRINGS #"),
        ("Italian", "# ITALIAN STRINGS #"),
        ("German", "# GERMAN STRINGS #"),
        ("Spanish", "# SPANISH STRINGS #"),
        ("Chinese", "# CHINESE STRINGS #"),
        ("Japanese", "# JAPANESE STRINGS #"),
        ("Arabic", "# ARABIC STRINGS #"),
        ("Portuguese", "# PORTUGUESE STRINGS #"),
        ("Russian", "# RUSSIAN STRINGS #"),
        ("Turkish", "# TURKISH STRINGS #"),
        ("Indonesian", "# INDONESIAN STRINGS #"),
        ("ChineseTraditional", "# CHINESE (TRADITIONAL) STRINGS #"),
        ("Korean", "# KOREAN STRINGS #"),
    ];

    [JsonPropertyName("localization")] public Dictionary<string, string> Localizations { get; init; } = [];

    public static LocalizationExpansion LoadFromData(string table)
    {
        var grid = CSVReader.SplitCsvGrid(table);
        var lines = Languages.Select(_ => new string?[grid.GetLength(1)]).ToArray();
        for (int row = 0; row < grid.GetLength(1); row++)
        {
            // Skips the spare last row of the grid, whose cells are null. Its line stays null, so
            // a text from a filled table ends with a line break.
            if (grid[0, row] is not { } key) continue;

            for (int language = 0; language < Languages.Length; language++)
            {
                // Only a missing cell counts as an error; an empty one gives "key=". Row 0 is
                // exempt because its cells are replaced by the fixed first lines.
                if (row > 0 && (language + 1 >= grid.GetLength(0) || grid[language + 1, row] is null))
                {
                    Logger.Error($"[LocalizationExpansion] No {Languages[language].Language} cell. :{key} has an error:  "
                        + "The number of columns might be incorrect (possibly do to invisible characters).");
                    // Gives up on the rest of the row. With a key and two translations, English
                    // and French get their line and the other twelve languages a blank one.
                    break;
                }
                lines[language][row] = row == 0 ? Languages[language].FirstLine : $"{key}={grid[language + 1, row]!.Replace("\"", "")}";
            }
        }

        var expansion = new LocalizationExpansion();
        for (int language = 0; language < Languages.Length; language++)
            expansion.Localizations[Languages[language].Language] = string.Join(LineEnd, lines[language]);
        return expansion;
    }
}
