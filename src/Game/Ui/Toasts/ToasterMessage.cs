namespace Klavern;

public enum ToasterMessageType { STRING, PROGRESS, ZAVOR }

/// <summary>What a toast says: a text, a race that is about to be on air, or progress towards a goal.</summary>
public sealed class ToasterMessage
{
    public ToasterMessage(LocalizedString title) => Title = title;

    public ToasterMessage(Lobby lobby, LocalizedString title) : this(title) => (ID, Type, Until) = (lobby.ID, ToasterMessageType.ZAVOR, lobby.RaceTime);

    public ToasterMessage(LocalizedString title, int startingValue, int endingValue, int maxValue) : this(title) =>
        (Type, StartingValue, EndingValue, MaxValue) = (ToasterMessageType.PROGRESS, startingValue, endingValue, maxValue);

    /// <summary>The id by which a scheduled message can be taken back.</summary>
    public string? ID { get; }
    public ToasterMessageType Type { get; }
    /// <summary>From then on it has nothing to say.</summary>
    public BkDateTime? Until { get; }
    public LocalizedString Title { get; }
    public int StartingValue { get; } = 1;
    public int EndingValue { get; } = 1;
    public int MaxValue { get; } = 1;
}
