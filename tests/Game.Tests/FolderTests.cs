using System.Text.RegularExpressions;
using Klavern.Engine;

namespace Klavern.Tests;

/// <summary>Features may use the shared folders, never the other way round; and the model opens nothing.</summary>
public class FolderTests
{
    private static readonly string[] Shared = ["Ui", "State", "Backend", "Services", "Audio", "Texts"];
    private static readonly string[] Features = ["Launch", "Hub", "Stable", "Races", "Online", "Store", "Development"];

    [Fact]
    public void TheModelNeitherOpensViewsNorLocksInput() => AssertUnnamed(["PopupLoader", "UIManager"], "State");

    /// <summary>A feature may add a part to a shared class, which stays shared.</summary>
    [Fact]
    public void SharedFoldersNameNoTypeOfAFeature() => AssertUnnamed(TypesOf(Features).Except(TypesOf(Shared)), Shared);

    /// <summary>A key that is spelt out where it is used can be written by one class and read by another.</summary>
    [Fact]
    public void AViewKeepsTheKeysOfItsParametersToItself()
    {
        var spelt = new Regex(@"new ScreenParams\s*\{[^}]*\[""|ScreenParam(<[^(]+>)?\(""|parameters\[""");
        var uses = from file in Shared.Concat(Features).SelectMany(FilesOf)
                   from match in spelt.Matches(File.ReadAllText(file))
                   select $"{Path.GetFileName(file)}: {match.Value}";
        Assert.Empty(uses);
    }

    /// <summary>Entry fees that were taken past the wallet gave their action points back at once. The points' clock only adds some.</summary>
    [Fact]
    public void EveryPriceIsChargedByTheWallet()
    {
        var change = new Regex(@"(Cash|Horseshoes|Actions|VersusPoints)Balance( [-+]?= |--|\+\+)");
        Assert.Equal(["ActionPoints.cs"], new[] { "Actions", "Races", "Online", "Calls", "StandIns" }.SelectMany(folder => FilesOf("../Server/" + folder))
            .Where(file => change.IsMatch(File.ReadAllText(file))).Select(Path.GetFileName));
    }

    private static IEnumerable<string> TypesOf(string[] folders) =>
        from file in folders.SelectMany(FilesOf)
        let code = File.ReadAllText(file)
        where code.Contains("namespace Klavern;") // Below it stand namesakes, such as the developer menu's Button.
        from declaration in Regex.Matches(code, @"^\w[a-z ]* (?:class|struct|record|enum|interface) (\w+)", RegexOptions.Multiline)
        select declaration.Groups[1].Value;

    /// <summary>Comments, texts, and members of the same name, such as those of <see cref="Popups"/>, don't count.</summary>
    private static void AssertUnnamed(IEnumerable<string> types, params string[] folders)
    {
        var use = new Regex($@"(?<![.\w])({string.Join('|', types)})\b(?! =|,|\n)");
        var uses = from file in folders.SelectMany(FilesOf)
                   let code = Regex.Replace(File.ReadAllText(file), "\"[^\"\n]*\"|//.*", "")
                   from match in use.Matches(code)
                   where !Regex.IsMatch(code, $@"public (static )?\S+ {match.Value}\b")
                   select $"{Path.GetFileName(file)} names {match.Value}";
        Assert.True(!uses.Any(), string.Join('\n', uses.Distinct()));
    }

    private static string[] FilesOf(string folder) => Directory.GetFiles(ContentFolder.File("../src/Game/" + folder), "*.cs", SearchOption.AllDirectories);
}
