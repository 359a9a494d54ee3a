using Klavern.Engine;

namespace Klavern;

/// <summary>A category or a filter of the quests popup.</summary>
public sealed class QuestTab : Component
{
    public Text Label = null!;

    /// <summary>Shows while the tab is chosen.</summary>
    public CanvasGroup Highlight = null!;
}
