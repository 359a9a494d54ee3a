namespace Klavern.Configuration;

/// <summary>One row of a table configuration. A cell that the table lacks is empty, and an empty number is 0.</summary>
internal readonly struct ConfigurationRow(string?[,] grid, int row)
{
    public string? this[int column] => column < grid.GetLength(0) ? grid[column, row] : null;

    public string Text(int column) => this[column] ?? "";

    public int Int(int column) => string.IsNullOrEmpty(this[column]) ? 0 : SafeParser.SafeParseInt(this[column]);

    public uint Uint(int column) => string.IsNullOrEmpty(this[column]) ? 0 : SafeParser.SafeParseUint(this[column]);

    public double Double(int column) => SafeParser.SafeParse(this[column]);

    /// <summary>The rows of a table that hold something, from the given one on.</summary>
    public static IEnumerable<ConfigurationRow> Read(string? table, int firstRow)
    {
        if (string.IsNullOrEmpty(table)) yield break;

        var grid = CSVReader.SplitCsvGrid(table);
        for (int row = firstRow; row < grid.GetLength(1) - 1; row++) yield return new ConfigurationRow(grid, row);
    }
}
