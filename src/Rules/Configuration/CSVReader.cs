namespace Klavern.Configuration;

public static class CSVReader
{
    /// <summary>
    /// The cells of a comma-separated text as [column, row], without empty lines. The last column and row stay
    /// empty, and so do the cells that a short line lacks.
    /// </summary>
    public static string?[,] SplitCsvGrid(string text)
    {
        var lines = text.Split(["\r\n", "\n", "\r"], StringSplitOptions.RemoveEmptyEntries).Select(CSVUtils.SplitCsvLine).ToArray();
        var grid = new string?[lines.Select(fields => fields.Length).DefaultIfEmpty().Max() + 1, lines.Length + 1];
        for (int row = 0; row < lines.Length; row++)
            for (int column = 0; column < lines[row].Length; column++)
                grid[column, row] = lines[row][column].Replace("\"\"", "\"");
        return grid;
    }
}
