/*
 * Holds one question row, which HelpView fills and filters and which the player folds open or
 * shut.
 */
using Klavern.Engine;

namespace Klavern.PublisherSdk;

/// <summary>A question that unfolds its answer.</summary>
public sealed class HelpQuestion : Component
{
    public Text Question = null!, Answer = null!;
    public Node Arrow = null!;

    /// <summary>
    /// Case is ignored and parts of words count: "pay" matches "Payment".
    /// </summary>
    public bool Mentions(string word) => $"{Question.Value} {Answer.Value}".Contains(word, StringComparison.InvariantCultureIgnoreCase);

    public void Unfold()
    {
        Answer.Node.SetActive(!Answer.Node.Active);
        Arrow.LocalEulerAngles = new(0, 0, Answer.Node.Active ? -90 : 0);
    }
}
