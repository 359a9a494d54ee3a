namespace Klavern;

/// <summary>The row of a jockey to choose from a list.</summary>
public sealed class JockeyRowComponent : JockeyRowBase
{
    public static BkEvent<JockeyRowComponent> OnClicked = new();

    /// <summary>For the layout.</summary>
    public void OnSelected() => OnClicked.RaiseFrom(this);
}
