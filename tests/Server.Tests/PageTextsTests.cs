/*
 * Writes small text files into a temporary folder and checks which language fills a page template,
 * with English standing in for a missing text or an unknown language.
 */
namespace Klavern.Server.Tests;

public sealed class PageTextsTests : IDisposable
{
    private readonly DirectoryInfo _texts = Directory.CreateTempSubdirectory();

    public void Dispose() => _texts.Delete(recursive: true);

    [Theory]
    [InlineData("German", "<h1>Hilfe</h1>a &lt; b")]
    [InlineData(null, "<h1>Help</h1>a &lt; b"), InlineData("English/../German", "<h1>Help</h1>a &lt; b")]
    public void APageComesInItsLanguageAndElseInEnglish(string? language, string page)
    {
        // The line without an equals sign must do no harm, and German lacks "text", so its page
        // borrows the English one.
        Write("English", "A remark", "title=Help", "text=a < b");
        Write("German", "title=Hilfe");

        Assert.Equal(page, new PageTexts(_texts.FullName).Fill("<h1>{title}</h1>{text}", language));
    }

    private void Write(string language, params string[] lines) =>
        File.WriteAllLines(Path.Combine(_texts.CreateSubdirectory(language).FullName, "pages.txt"), lines);
}
