using Klavern.Engine;

namespace Klavern;

/// <summary>Pictures that belong together. Each is an asset "set/name" and is made when it is first shown.</summary>
public sealed class IconSet(string name)
{
    private readonly string _folder = name + "/";

    /// <summary>Null when the set lacks it.</summary>
    public Sprite? this[string icon] => Assets.Load<Sprite>(_folder + icon);

    public bool Contains(string icon) => Assets.Exists<Sprite>(_folder + icon);

    /// <summary>In alphabetical order.</summary>
    public IReadOnlyList<string> Names =>
        [.. Assets.Paths<Sprite>().Where(path => path.StartsWith(_folder, StringComparison.Ordinal)).Select(path => path[_folder.Length..])];
}
