using Klavern.Engine;

namespace Klavern;

/// <summary>
/// The gallery of views by name, filled as they are in a game, for whoever draws or tests them: the pilot's <c>set show question</c>. Whatever else
/// is a name of a popup opens it without parameters.
/// </summary>
internal static class Gallery
{
    private static Node? _shown;

    /// <summary>Every feature's page, by title.</summary>
    public static IEnumerable<GalleryPage> Pages =>
        typeof(Gallery).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(GalleryPage)))
            .Select(type => (GalleryPage)Activator.CreateInstance(type)!).OrderBy(page => page.Title, StringComparer.Ordinal);

    /// <summary>Null when it stands; else what is wrong with the name.</summary>
    public static string? Show(string name)
    {
        if (Pages.SelectMany(page => page.Views).ToDictionary().TryGetValue(name, out var show)) show();
        else if (Enum.TryParse<Popups>(name, out var popup)) PopupLoader.LoadPopup(popup);
        else return $"there is no view '{name}'";
        return null;
    }

    /// <summary>For what is neither screen nor popup: it stays until the next such view takes its place, or "nothing" is shown.</summary>
    public static Node? Replace(Node? view)
    {
        _shown?.Destroy();
        return _shown = view;
    }
}
