namespace Klavern.Debugging;

/// <summary>An entry on a page of the developer menu.</summary>
public interface MenuElement
{
    /// <summary>Draws it and answers a click, once in each pass.</summary>
    void Poll();
    void SetVisibility(bool isVisible);
    void ConfigureSize(int x, int y, int width, int height);
}
