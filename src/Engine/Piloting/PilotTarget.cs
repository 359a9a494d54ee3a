using System.Globalization;
using System.Text.RegularExpressions;

namespace Klavern.Engine;

/// <summary>
/// A script's selector: a node by name ("RaceButton"), by a few names on its way ("HorseCard/Name"), the third of several ("Row[3]"), or whatever
/// shows a text ("\"Win three races\"").
/// </summary>
internal static partial class PilotTarget
{
    public static Node? Find(string target) => target.StartsWith('"') ? FindText(target[1..]) : FindNamed(target);

    /// <summary>False for a name that is misspelt or out of date: no node has it, shown or not, and no layout.</summary>
    public static bool CanExist(string target) =>
        target.StartsWith('"') || target.Split('/').Select(step => Numbered().Match(step).Groups["name"].Value).All(IsKnown);

    private static bool IsKnown(string name) =>
        World.RootNodes.SelectMany(root => root.Subtree()).Any(node => node.Name == name) ||
        Assets.Files<LayoutFile>().Any(file => Path.GetFileNameWithoutExtension(file) == name || File.ReadAllText(file).Contains($"\"{name}\""));

    /// <summary>A target that finds the node whatever it says.</summary>
    public static string NameOf(Node node)
    {
        string way = string.Join('/', new[] { node.Parent?.Parent, node.Parent, node }.Select(step => step?.Name).Where(name => name?.All(IsPlain) == true));
        return FormattableString.Invariant($"{way}[{AllNamed(way).TakeWhile(other => other != node).Count() + 1}]");

        static bool IsPlain(char letter) => char.IsAsciiLetterOrDigit(letter) || letter == '_';
    }

    private static Node? FindNamed(string target) => AllNamed(target).FirstOrDefault();

    private static IEnumerable<Node> AllNamed(string target)
    {
        IEnumerable<Node> found = World.RootNodes.SelectMany(root => root.Subtree()).Where(node => node.ActiveInHierarchy);
        foreach (string step in target.Split('/'))
        {
            var match = Numbered().Match(step);
            string name = match.Groups["name"].Value;
            found = found.SelectMany(node => node.Subtree()).Distinct().Where(node => node.ActiveInHierarchy && node.Name == name);
            if (match.Groups["number"].Value is { Length: > 0 } number) found = found.Skip(int.Parse(number, CultureInfo.InvariantCulture) - 1).Take(1);
        }
        return found;
    }

    /// <summary>Only texts on the canvas. One that says just this comes first: the button "Try again", not "Please try again."</summary>
    private static Node? FindText(string text) => World.FindAll<Text>()
        .Where(shown => shown.Enabled && WordsOf(shown).Contains(text, StringComparison.OrdinalIgnoreCase) && HitTest.IsInView(shown.Node))
        .OrderByDescending(shown => WordsOf(shown).Equals(text, StringComparison.OrdinalIgnoreCase))
        .FirstOrDefault()?.Node;

    /// <summary>A text's words with the apostrophe that is on a keyboard, as scripts have it.</summary>
    private static string WordsOf(Text shown) => (shown.ReadsMarks ? Marks().Replace(shown.Value, "") : shown.Value).Replace('’', '\'');

    [GeneratedRegex(@"^(?<name>.*?)(\[(?<number>\d+)\])?$")]
    private static partial Regex Numbered();

    [GeneratedRegex(@"</?color[^>]*>")]
    private static partial Regex Marks();
}
