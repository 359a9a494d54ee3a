using System.Text.RegularExpressions;
using Klavern.Engine;

namespace Klavern.Tests;

/// <summary>Features may use the shared folders, never the other way round; and the model opens nothing.</summary>
public class FolderTests
{
    private static readonly string[] Shared = ["Ui", "State", "Backend", "Services", "Audio", "Texts"];

    [Fact]
    public void TheModelNeitherOpensViewsNorLocksInput() => AssertUnnamed(["PopupLoader", "UIManager"], "State");

    [Fact]
    public void SharedFoldersNameNoScreenOfAFeature()
    {
        var sharedFiles = Shared.SelectMany(FilesOf).Select(file => Path.GetFileName(file).Split('.')[0]);
        var views = typeof(UIScreenBase).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(UIScreenBase))).Select(type => type.Name);
        AssertUnnamed(views.Except(sharedFiles), Shared);
    }

    /// <summary>Comments, texts, and members of the same name, such as those of <see cref="Popups"/>, don't count.</summary>
    private static void AssertUnnamed(IEnumerable<string> types, params string[] folders)
    {
        var use = new Regex($@"(?<![.\w])({string.Join('|', types)})\b(?! =|,|\n)");
        var uses = from file in folders.SelectMany(FilesOf)
                   from match in use.Matches(Regex.Replace(File.ReadAllText(file), "\"[^\"\n]*\"|//.*", ""))
                   select $"{Path.GetFileName(file)} names {match.Value}";
        Assert.True(!uses.Any(), string.Join('\n', uses.Distinct()));
    }

    private static string[] FilesOf(string folder) => Directory.GetFiles(ContentFolder.File("../src/Game/" + folder), "*.cs", SearchOption.AllDirectories);
}
