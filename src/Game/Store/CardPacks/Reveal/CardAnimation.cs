using Klavern.Engine;

namespace Klavern;

/// <summary>Raises events for the two moments of a card's timeline: it comes in, and its face shows.</summary>
public sealed class CardAnimation : Component
{
    public static BkEvent OnStart = new();
    public static BkEvent OnReveal = new();

    public void OnTimelineEvent(string moment) => (moment == "start" ? OnStart : OnReveal).Raise();
}
