/*
 * Reads the C# sources under src, tests and tools line by line and fails with a list of those
 * longer than 160 characters, leaving out paths that pass through an obj folder.
 */
using Klavern.Engine;

namespace Klavern.Tests;

/// <summary>The compiler does not look at the width that .editorconfig sets.</summary>
public class LineWidthTests
{
    private const int Widest = 160;

    [Fact]
    public void NoLineOfCodeIsTooWide()
    {
        var tooWide = from folder in (string[])["src", "tests", "tools"]
                      from file in Directory.GetFiles(ContentFolder.File("../" + folder), "*.cs", SearchOption.AllDirectories)
                      where !file.Split(Path.DirectorySeparatorChar).Contains("obj")
                      from line in File.ReadLines(file).Index()
                      where line.Item.Length > Widest
                      select $"{Path.GetFullPath(file)}({line.Index + 1}) is {line.Item.Length} wide";
        // The query is lazy and runs twice, for Any and for the message, which is built even when
        // the test passes.
        Assert.True(!tooWide.Any(), string.Join('\n', tooWide));
    }
}
