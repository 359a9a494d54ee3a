using Klavern.Engine;

namespace Klavern;

/// <summary>
/// Opens any view by its name, filled as it is in a game, for previews and tests: the pilot's <c>set show question</c>. A popup that has no entry opens by its
/// own name, without parameters.
/// </summary>
internal static class Gallery
{
    private static Node? _shown;

    /// <summary>Every feature's page, by title.</summary>
    public static IEnumerable<GalleryPage> Pages =>
        typeof(Gallery).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(GalleryPage)))
            .Select(type => (GalleryPage)Activator.CreateInstance(type)!).OrderBy(page => page.Title, StringComparer.Ordinal);

    /// <summary>Opens a view. Null on success; else what is wrong with the name.</summary>
    public static string? Show(string name)
    {
        if (Pages.SelectMany(page => page.Views).ToDictionary().TryGetValue(name, out var show)) show();
        else if (Enum.TryParse<Popups>(name, out var popup)) PopupLoader.LoadPopup(popup);
        else return $"there is no view '{name}'";
        return null;
    }

    /// <summary>Shows a view that is neither screen nor popup. It stays until the next such view takes its place, or "nothing" is shown.</summary>
    public static Node? Replace(Node? view)
    {
        _shown?.Destroy();
        return _shown = view;
    }
}
