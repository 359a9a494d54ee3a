using Klavern.Engine;

namespace Klavern;

/// <summary>Every control of the toolkit in all its states, on pages; each page has a component that makes its controls do something.</summary>
public sealed class WidgetSheet : Component
{
    public Carousel Pages = null!;

    private void ShowNextPage() => Pages.Next();
    private void ShowPreviousPage() => Pages.Previous();
}
