using Klavern.Engine;

namespace Klavern;

/// <summary>A divider: a few words between two rules, across a list.</summary>
public sealed class LeaderboardDivider : Component
{
    public Text DividerMessage = null!;

    /// <param name="tone">A colour of the theme.</param>
    public void SetData(string message, string tone = "text-soft") => (DividerMessage.Value, DividerMessage.Tone) = (message, tone);
}
