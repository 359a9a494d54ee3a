namespace Klavern;

/// <summary>The row of a jockey to choose from a list.</summary>
public sealed class JockeyRowComponent : JockeyRowBase
{
    public static BkEvent<JockeyRowComponent> OnClicked = new();

    /// <summary>Called by the layout.</summary>
    public void OnSelected() => OnClicked.RaiseFrom(this);
}
