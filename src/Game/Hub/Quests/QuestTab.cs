using Klavern.Engine;

namespace Klavern;

/// <summary>A category or a filter of the quests popup.</summary>
public sealed class QuestTab : Component
{
    public Text Label = null!;

    /// <summary>Shows while the tab is chosen.</summary>
    public CanvasGroup Highlight = null!;

    /// <summary>The badge of a category, and in it the number of quests that can be claimed there.</summary>
    public Node? Waiting;
    public Text? WaitingCount;

    public void ShowWaiting(int count)
    {
        Waiting?.SetActive(count > 0);
        WaitingCount?.Value = count.ToDigits();
    }
}
