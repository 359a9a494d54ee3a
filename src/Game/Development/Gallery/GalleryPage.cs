namespace Klavern;

/// <summary>The views of one feature, filled as they are in a game. It stands in the feature's folder; <see cref="Gallery"/> finds it by its type.</summary>
internal abstract class GalleryPage
{
    /// <summary>The page's name in the developer menu.</summary>
    public abstract string Title { get; }

    /// <summary>What opens each view, by a name that no other page uses.</summary>
    public abstract Dictionary<string, Action> Views { get; }

    protected static UIManager Manager => UIManager.Instance;
}
