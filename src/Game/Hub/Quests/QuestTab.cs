using Klavern.Engine;

namespace Klavern;

/// <summary>A category or a filter of the quests popup.</summary>
public sealed class QuestTab : Component
{
    public Text Label = null!;

    /// <summary>Shows while it is the chosen one.</summary>
    public CanvasGroup Highlight = null!;
}
