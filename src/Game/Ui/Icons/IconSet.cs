using Klavern.Engine;

namespace Klavern;

/// <summary>
/// A set of icons: files in a folder named after the set, and those of other names that the theme's table "sprites" lends to it. Each is made when it
/// is first shown.
/// </summary>
public sealed class IconSet(string name)
{
    private readonly string _folder = name + "/", _table = "sprites." + name;

    /// <summary>The icon of a name, or null when the set lacks it.</summary>
    public Sprite? this[string icon] => Assets.Load<Sprite>(PathOf(icon));

    public bool Contains(string icon) => Assets.Exists<Sprite>(PathOf(icon));

    /// <summary>The names of all icons, in alphabetical order.</summary>
    public IReadOnlyList<string> Names =>
    [
        .. Assets.Paths<Sprite>().Where(path => path.StartsWith(_folder, StringComparison.Ordinal)).Select(path => path[_folder.Length..])
            .Concat(Theme.Current.NamesIn(_table)).Order(StringComparer.Ordinal),
    ];

    /// <summary>The path of an icon's file. Its name may come from a server: it is looked up whole, never taken apart.</summary>
    private string PathOf(string icon) =>
        Theme.Current.NamesIn(_table).Contains(icon) ? Theme.Current.Name($"{_table}.{icon}") : _folder + icon;
}
